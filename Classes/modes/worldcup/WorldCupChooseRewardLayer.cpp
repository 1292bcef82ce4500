/*
 * Shows how far the World Cup run got and hands out its reward. Both init and collect work out the
 * rounds won from the run's data: the champion gets pieces of the country's suit, anyone else a
 * score. The run's data must therefore stay untouched until the reward has been requested.
 */
#include "modes/worldcup/WorldCupChooseRewardLayer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "progress/worldcup/WorldCupSystem.h"

namespace {

// Indexed by the number of rounds won.
constexpr const char* stages[WorldCupRun::rounds] = {"Top16", "Top8", "Top4", "Top4", "Top2"};

// Round ids count from 0, so a last id of 2 gives 3, and -1 gives 0. The clamp keeps odd ids
// within the range that init expects.
int countWonRounds() { return std::clamp(WorldCupSystem::getRun().lastTryRoundId + 1, 0, WorldCupRun::rounds); }

// The suit of the country that has just been won.
const Equip_abstract* getSuit() {
    const int country = WorldCupSystem::getRun().curCountryId - 1;
    return EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, WorldCupSystem::getCountrySuitId(country));
}

}  // namespace

bool WorldCupChooseRewardLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupReward.csb", true);
    play("clear_Panle");
    const int won = countWonRounds();
    const bool isChampion = won == WorldCupRun::rounds;
    // The champion is handled apart because stages has no entry for a full count of rounds.
    find<ui::Text>("Cup_text")->setString(isChampion ? getStringWithId(text::champion) : stages[won]);
    find<Node>("Cup_sp")->setPicture("WorldCup-2020/schedule/cup_" + std::to_string(won) + ".png");

    find<Node>("Score")->setVisible(!isChampion);
    find<ui::Text>("Amount")->setString(std::to_string(getWorldCupPkScore(won - 1)));
    play(find<Node>("Shield"), "Reward", true);
    find<Node>("Suit")->setVisible(isChampion);
    const Equip_abstract* const suit = isChampion ? getSuit() : nullptr;
    if (suit) find<Node>("Suit")->setPicture(EquipCommonTools::getEquipFileName(suit->info));

    // No button sound: the reward plays its own.
    find<ui::Button>("Coolect_btn")->addClickEventListener([this](Node&) { collect(); });
    return true;
}

// If the server refuses the reward, the next visit offers it again.
void WorldCupChooseRewardLayer::collect() {
    // Disabled at once, so that a second tap can't collect the reward again.
    find<ui::Button>("Coolect_btn")->setEnabled(false);
    const int score = getWorldCupPkScore(countWonRounds() - 1);
    // Lives until the method ends, so the calls below fall within its lifetime.
    const Batch batch("getWorldCupReward", ifAlive(this, [this](bool) { leave(); }));
    if (score > 0) {
        GameDataBaseManager::getInstance()->addSnsPkScore_network(score, "worldCupReward", nullptr, {.isShown = true});
    } else if (const Equip_abstract* const suit = getSuit()) {
        EquipDataManager::getInstance()->distributeEquipPieces_network(suit, 1, nullptr, {.isShown = true}, true);
    }
    // Comes last, since countWonRounds and getSuit above still read the run.
    WorldCupSystem::restSummaryData();
}
