// The rewards and costs of finished matches, also over a failing connection.

#include <random>

#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemData.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "match/GameLayer.h"
#include "match/GameOverLayer.h"
#include "match/hud/GameUI.h"
#include "match/settlement/Settlement.h"
#include "match/tutorial/TutorialSystem.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "simulation/Global.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/net/ClientServerTest.h"

namespace {

// Settles matches against the real server. finish ends a match and remembers its result screen,
// waitForResult plays on until that screen has its button, and play does both and lists the
// rewards as text, such as "coins 100, trophies 20, " with the id in place of the amount for a
// chest.
class Settlement : public ClientServerTest {
protected:
    Settlement() { startSession(); }

    // Ends a new match as if the last point had just been made.
    void finish(GameMode mode, bool won) {
        const RefPtr<GameLayer> match = startMatch(mode);
        match->delayShowGameOver(won, false);
        match->delayShowGameOver(!won, true);  // ignored: the match is over
        // The result screen is taken to be the child added last; with another type there, the cast
        // leaves screen null.
        screen = dynamic_cast<GameOverLayer*>(match->gameUI->getChildren().back().get());
    }
    void waitForResult() {
        waitUntil([this] { return SceneOwner::getNodeByName(screen, "getBtn"); }, "YES");
    }
    // Plays a match, and returns the rewards on its result screen.
    std::string play(GameMode mode, bool won) {
        finish(mode, won);
        waitForResult();
        std::string all;
        for (const ResourceItemData& reward : screen->rewards) {
            static constexpr const char* names[] = {"-", "coins", "diamonds", "pieces", "chest", "trophies", "stars"};
            const int type = int(reward.resourceType);
            all += (type < 7 ? names[type] : std::to_string(type)) + std::string(" ");
            all += std::to_string(reward.chestId ? reward.chestId : reward.amount) + ", ";
        }
        return all;
    }

    static int countChests() {
        const auto& slots = OpenChestDataManager::getInstance()->getUserChestInfoModelsVector();
        return int(std::ranges::count_if(slots, [](const auto& slot) { return slot.isHoldingChest(); }));
    }
    static int countStars() {
        const LevelPass pass = LevelsPass2021Layer::getPass();
        int stars = pass.exp;
        // exp counts only within the current level, so each level below adds what it took: level 3
        // with an exp of 2 gives the needs of levels 1 and 2, plus 2. The sum thus keeps growing
        // across a change of level.
        for (int level = 1; level < pass.level; ++level) {
            stars += getNeededExp(level, LevelsPass2021Layer::readJsonConfig());
        }
        return stars;
    }

    WeakPtr<GameOverLayer> screen;
};

}  // namespace

// Each match starts from what the earlier ones left, so their order matters: two wins fill the
// chest slots, the third brings no chest, and stars first show in the sixth match.
TEST_F(Settlement, LeagueMatchesAreRewarded) {
    EXPECT_EQ(play(GameMode::League, false), "trophies 0, pieces 2, ");
    EXPECT_EQ(play(GameMode::League, true), "coins 100, trophies 20, chest 201, pieces 2, ");
    KeyValueStore::set(drinksUsedKey, 12);  // more than the player has
    EXPECT_EQ(play(GameMode::League, true), "coins 100, trophies 20, chest 1, pieces 1, ");
    // The payment stops at zero, and the count of used drinks is cleared although the stock
    // couldn't cover it.
    EXPECT_EQ(stored(key::energyDrink), 0);
    EXPECT_EQ(KeyValueStore::getInt(drinksUsedKey), 0);
    EXPECT_EQ(play(GameMode::League, true), "coins 100, trophies 20, pieces 1, ") << "a chest must need a free slot";
    EXPECT_EQ(play(GameMode::League, false), "trophies 0, ");
    EXPECT_EQ(play(GameMode::League, false), "stars 1, trophies 0, ") << "the pass must be unlocked after this match";
    store().setDataForKey(key::tutorialStep, TutorialSystem::PlayAgain, logCallback("tutorial"));
    waitUntil([this] { return callbackLog == "tutorial "; });
    TutorialSystem::In().init();
    const int stars = countStars();
    EXPECT_EQ(play(GameMode::League, false), "trophies 0, ") << "the stars must be hidden during the tutorial";
    EXPECT_EQ(countStars(), stars + 1);
    callbackLog.clear();

    // Trophies stay between 0 and the maximum of the league.
    League2021Layer::reSetRank(100);
    League2021Layer::changeTrophy(90, logCallback("nearly full"));
    // The callback runs twice for this one change, so the log must hold both.
    waitUntil([this] { return callbackLog == "nearly full nearly full "; });
    // The total is 10 below the maximum, so the win pays 10 trophies instead of 20.
    EXPECT_EQ(play(GameMode::League, true), "stars 3, coins 100, trophies 10, pieces 1, ");
    League2021Layer::setClickIndex(1);
    EXPECT_EQ(play(GameMode::League, false), "stars 1, trophies 0, ");
}

// Only the win moves the position, from 0 to 1, and shows the percentage, but both matches count
// as played.
TEST_F(Settlement, CupWinAdvancesTheChapter) {
    Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    play(GameMode::Cup2022, false);
    EXPECT_EQ(cup.GetPlayPosByItem(0), 0);
    EXPECT_FALSE(findVisible("percentText"));
    play(GameMode::Cup2022, true);
    EXPECT_EQ(cup.GetPlayPosByItem(0), 1);
    EXPECT_TRUE(findVisible("percentText"));
    EXPECT_EQ(stored(key::matchesPlayed), 2);
}

// The drinks were used by another player, whose game was killed during a match on this device.
TEST_F(Settlement, DrinksOfAnotherPlayerAreNotCharged) {
    const int drinks = stored(key::energyDrink);
    KeyValueStore::set(drinksUsedKey, 2);
    KeyValueStore::set("usePropPlayer", player + 1);
    play(GameMode::League, false);
    EXPECT_EQ(stored(key::energyDrink), drinks);
}

// The device has stored the match and the payment of its drinks, whether or not the server has received them.
TEST_F(Settlement, SurvivesAKilledGame) {
    for (const bool isReceived : {false, true}) {
        SCOPED_TRACE(isReceived ? "the server has received the match" : "the server hasn't received the match");
        const int drinks = stored(key::energyDrink), matches = stored(key::matchesPlayed);
        KeyValueStore::set(drinksUsedKey, 2);
        // Puts the 2 used drinks in the file before the match ends, so a 0 found there afterwards
        // comes from the settlement.
        KeyValueStore::flush();
        if (!isReceived) server = nullptr;
        finish(GameMode::League, true);
        const Json device = Json::parse(Files::read(profile.path + "device.json"));
        EXPECT_EQ(device[drinksUsedKey].toInt(), 0);
        if (isReceived) {
            waitForResult();
            EXPECT_EQ(KeyValueStore::getText(unsentKey), "");
        }
        restartGame();
        // The game may have changed its unsent messages since the file was read, so the copy from
        // that moment is put back. If the server already has the match, it can hear of it again
        // and must still count it once.
        KeyValueStore::set(unsentKey, device[unsentKey].toText());
        if (!isReceived) startServer();
        startSession();
        EXPECT_EQ(stored(key::energyDrink), drinks - 2);
        EXPECT_EQ(stored(key::matchesPlayed), matches + 1);
    }
}

// Otherwise a game killed right after sending would charge the drinks again.
TEST_F(Settlement, IsSavedBeforeItIsSent) {
    // Without a connection the game has to sign in before it can send, so relogin is called just
    // when sending begins.
    server->disconnect(player);
    waitUntil([] { return !WWebSocketUtils::getInstance()->isConnected(); });
    KeyValueStore::set(drinksUsedKey, 2);
    Json device;
    // Calls neither callback, so the attempt ends with this copy of the file.
    const auto onSending = [&](auto, auto) { device = Json::parse(Files::read(profile.path + "device.json")); };
    const auto relogin = std::exchange(NetSessionManager::relogin, onSending);
    finish(GameMode::League, true);
    // onSending refers to local variables and must not stay installed after the test.
    NetSessionManager::relogin = relogin;
    EXPECT_TRUE(device[unsentKey]);
    // With -1 as the fallback, a file without this entry fails too.
    EXPECT_EQ(device[drinksUsedKey].toInt(-1), 0);
}

// Broken connections, server crashes and killed games: a match is settled as a whole or not at all, and never twice.
TEST_F(Settlement, IsAtomicAndHappensOnce) {
    // The fixed seed makes the same choices on every run, so a failure can be tried again.
    std::mt19937 random(20231116);
    const auto chance = [&](int in) { return random() % in == 0; };
    setStored({{key::gamesPlayed, 5}, {key::matchesPlayed, 2}});  // the pass is open
    restartSession();
    const int coins = balance("CoinsNum");
    int sent = 0, settled = 0;
    while (sent < 40) {
        finish(GameMode::League, !chance(4));
        ++sent;
        // The faults strike after the match has ended and before its result is awaited, and
        // several can hit the same match.
        if (chance(3)) server->disconnect(player);
        if (chance(5)) server->dropReplies(1 + int(random() % 3));
        if (chance(10)) startServer();
        if (chance(3)) {
            // Between 0 and 4 steps, so the game goes down at different stages of sending.
            runSteps(int(random() % 5));
            restartSession();
        } else {
            waitForResult();
            ++settled;
        }
    }
    restartSession();
    const int played = stored(key::matchesPlayed) - 2, won = stored(key::matchesWon);
    // More than sent would mean a match counted twice; fewer than settled, one lost after its
    // result was shown. Those cut off by a restart may count or not.
    EXPECT_LE(played, sent);
    EXPECT_GE(played, settled);
    // All totals must follow from the same number of wins. With 12 wins that is 1200 coins, 12
    // pieces and 200 trophies, where the maximum cuts off the 240; a match settled in part would
    // upset one of them.
    EXPECT_EQ(balance("CoinsNum"), coins + 100 * won);
    EXPECT_EQ(League2021Layer::getTotalCup(), std::min(20 * won, 200));
    EXPECT_EQ(countStars(), 3 * won + (played - won));
    EXPECT_EQ(countPieces(), won);
    EXPECT_EQ(countChests(), 2);
}
