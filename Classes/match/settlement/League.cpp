// Settles a league match: trophies, coins, a chest, and at once some of the chest's pieces.

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_SendGameResult.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/league/PackOffers.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/KeyValueStore.h"
#include "match/CaculateTools.h"
#include "match/GameOverLayer.h"
#include "match/settlement/Settlement.h"
#include "match/tutorial/TutorialSystem.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"

namespace {

constexpr int firstPieces = 2, firstShirt = 1;
constexpr int secondMatchChest = 201;
constexpr int betterChestEvery = 4;
constexpr const char* chestsKey = "ChestGetTimes";

// `match` counts from 1 and includes this match. With an entry price of 50, the cost is -50 and a
// win adds a "get" of 100. Called before the trophies change, so "cup" is the total before this
// result.
void track(bool win, int match, int drinks) {
    const int price = League2021Layer::getLeagueData().enterCoin;
    ADSdk::Map properties{{"count", 1},
                          {"match_cnt", match},
                          {"cost", -price},
                          {win ? "win" : "lose", 1},
                          {"cup", League2021Layer::getTotalCup()},
                          {"league_level", League2021Layer::getClickIndex()}};
    if (win) properties["get"] = 2 * price;
    if (drinks > 0) properties["use_prop"] = drinks;
    ADSdk::getInstance()->trackGameEvent("level_event", properties);
}

// The reason for the coins. The server counts those for the leaderboard whose reason begins with "PvpLeague_".
std::string getPrizeReason() {
    const CharacterData* const opponent = Global::In().opponentCharacter;
    if (Global::In().gameMode != GameMode::League || !opponent) return "PvpLeague_pvp";
    // This reason lacks the prefix, so these coins stay out of the leaderboard.
    if (!SystemOpenConditionMgr::isOpenedByGameCnt_NetRankSystem()) return "tutorial";
    const AIStrategyData& style = opponent->strategy;
    // Rank 3 and id 12 give "PvpLeague_3_12", followed directly by the strategy name.
    return "PvpLeague_" + std::to_string(style.rank) + "_" + std::to_string(style.id) + style.strategyName;
}

// Lists the actual change: trophies are limited by the league's maximum and by 0.
void giveTrophies(GameOverLayer& screen, int trophies) {
    // With 5 trophies and a loss of 8, the total stops at 0 and the screen lists -5.
    const int before = League2021Layer::getTotalCup();
    League2021Layer::changeTrophy(trophies, nullptr);
    screen.rewards.push_back(ResourceItemDataFactory::createModel_rank(League2021Layer::getTotalCup() - before));
}

void placeChest(GameOverLayer& screen, int chestId) {
    OpenChestDataManager& slots = *OpenChestDataManager::getInstance();
    // No chest id or no free slot: nothing is placed and the chest counter stays as it is.
    if (chestId == 0 || slots.isUnlockedChestSlotsAllHaveChests()) return;
    // Only the reward list needs the screen, so only this part is guarded. The counter below is
    // updated even if the screen has closed before the answer.
    const auto listChest = ifAlive(&screen, [&screen, chestId](bool isPlaced) {
        if (isPlaced) screen.rewards.push_back(ResourceItemDataFactory::createModel_chest(chestId));
    });
    slots.insertChestInfoModelIntoChestSlot_network(
        chestId, League2021Layer::getClickIndex(), [listChest](bool isPlaced) {
            KeyValueStore::set(chestsKey, KeyValueStore::getInt(chestsKey) + 1);
            listChest(isPlaced);
        });
}

// Gives a third of the chest's pieces at once.
void givePiecesOfChest(GameOverLayer& screen, int chestId) {
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(chestId, League2021Layer::getClickIndex());
    for (const auto& [quality, count] : chest.equips) {
        const Equip_abstract* const equip = EquipDataManager::getInstance()->getEquipPtrWithQuality(quality, false);
        // A count of 10 gives 3 pieces; counts of 1 or 2 still give one.
        givePieces(screen, equip, std::max(count / 3, 1));
    }
}

void giveChest(GameOverLayer& screen, int matchesBefore) {
    // The second match, if won, has a fixed chest, whatever the chest counter says.
    if (matchesBefore == 1) {
        placeChest(screen, secondMatchChest);
        return givePiecesOfChest(screen, secondMatchChest);
    }
    // The counter holds the chests before this one: at 3, (3 + 1) % 4 is 0, so every fourth is the
    // better chest.
    const bool isBetter = (KeyValueStore::getInt(chestsKey) + 1) % betterChestEvery == 0;
    placeChest(screen, League2021Layer::getChestRid(!isBetter));
    // The pieces come from the regular chest even when the better one is placed, and are given
    // even if no slot was free.
    givePiecesOfChest(screen, League2021Layer::getChestRid(true));
}

}  // namespace

void CaculateTools::gameOverVsMatch(bool win, GameOverLayer& screen) {
    if (!win && League2021Layer::getRankLevel() > 0) PackOffers::In().showGoldPack = true;
    // Read before matchOverStatics raises it; otherwise the first match would look like the
    // second.
    const int matchesBefore = store().getDataForKey(key::matchesPlayed);
    const Batch batch("gameOverVsMatch", [](bool succeeded) {
        // The score waits until the batch has succeeded, and reads the total at that time, with
        // this match's trophies included.
        if (succeeded) ADSdk::getInstance()->submitScore(League2021Layer::getTotalCup());
    });
    matchOverStatics(win);
    // deductUsedDrinks also clears the count of used drinks, so it must run once per match; its
    // result is passed on to the statistics.
    track(win, matchesBefore + 1, deductUsedDrinks());
    SocketSendMsgUtils_SendGameResult::sendMsg_SendGameResult("SendGameResult", win, nullptr);

    const bool isTutorialMatch = TutorialSystem::In().finishMatch();
    // After a tutorial match the stars are earned but not listed on the screen.
    giveStars(screen, League2021Layer::getStarCnt(win), !isTutorialMatch);
    const int prize = win ? 2 * League2021Layer::getLeagueData().enterCoin : 0;
    if (prize > 0) giveCoins(screen, prize, getPrizeReason());
    giveTrophies(screen, League2021Layer::getTrophyCnt(win));
    // The first match gives its shirt pieces after a defeat as well. Later matches give a chest
    // only for a win, so losing the second one forgoes its fixed chest.
    if (matchesBefore == 0) {
        givePieces(screen, EquipDataManager::getInstance()->getEquipPtr(EQUIP_BODY, firstShirt), firstPieces);
    } else if (win) {
        giveChest(screen, matchesBefore);
    }
}
