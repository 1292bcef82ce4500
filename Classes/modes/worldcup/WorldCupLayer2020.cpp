/*
 * Shows the countries as a path and leads the player to the screen that fits the state of the run.
 * Each country is drawn as passed, current or locked, and only the current one reacts to a tap.
 * Once the transition is over, a run that needs its summary opens the reward, and one that is paid
 * for opens the match screen. A tap takes the same way to the match, or to the offer of an entry.
 */
#include "modes/worldcup/WorldCupLayer2020.h"

#include "core/MultiLanguageUtils.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/UnlockTip.h"
#include "engine/ui/Text.h"
#include "modes/worldcup/WorldCupChooseRewardLayer.h"
#include "modes/worldcup/WorldCupMatchLayer.h"
#include "modes/worldcup/WorldCupStartLayer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/Loading.h"

namespace {

const Loading::Target worldCup(Loading::WorldCup, WorldCupLayer2020::create);

// Marks the current country: frame and arrow appear, then pulse.
void markCurrent(Node* country) {
    Timeline* const turn = Timeline::of(*country, "currentStart");
    if (!turn) return;
    turn->play("currentStart", false);
    turn->setLastFrameCallback([turn] {
        turn->setLastFrameCallback(nullptr);
        turn->play("currentLoop", true);
    });
}

}  // namespace

bool WorldCupLayer2020::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("WorldCup-2020/WorldCupLayer.csb", true);
    onTap("BackBtn", [] { Loading::fadeTo(Loading::GameLobby); });
    const int current = WorldCupSystem::getRun().curCountryId;
    for (int country = 0; country < WorldCupSystem::countries; ++country) showCountry(country, current);
    return true;
}

void WorldCupLayer2020::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    const WorldCupRun run = WorldCupSystem::getRun();
    // The reward goes first: a run with both flags set must be collected before another match.
    if (run.needSummary) {
        openPopUp(WorldCupChooseRewardLayer::create());
    } else if (run.hasPayForGame) {
        openPopUp(WorldCupMatchLayer::create());
    }
}

void WorldCupLayer2020::showCountry(int country, int current) {
    Node* const node = find<Node>(find<Node>("stage" + std::to_string(country)), "CountryNode");
    auto* const name = find<ui::Text>(node, "Name_label");
    setTextWithLanguage(name, WorldCupSystem::getCountryNameId(country));
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(name, 2.5f);
    // With 2 as the current country, 0 and 1 play "passed" and 3 plays "locked". All of them
    // return here, before the tap handler is attached.
    if (country != current) return play(node, country < current ? "passed" : "locked");
    markCurrent(node);
    onTap(node, "Country_btn", [this, country] { enter(country); });
}

void WorldCupLayer2020::enter(int country) {
    const int league = WorldCupSystem::getUnlockRank(country);
    // At rank level 2, a country with unlock rank 3 opens, while one with 4 only shows the tip.
    if (League2021Layer::getRankLevel() + 1 < league) {
        showTipsNode(league);
    } else if (WorldCupSystem::getRun().hasPayForGame) {
        // The run is read anew on each tap, as the entry may have been paid since init().
        openPopUp(WorldCupMatchLayer::create());
    } else {
        openPopUp(WorldCupStartLayer::create());
    }
}
