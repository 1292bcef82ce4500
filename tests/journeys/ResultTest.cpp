// The result screen, from the last point to the menu.

#include "match/GoldPigLayer.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/journeys/WholeGame.h"

namespace {

// Each test begins in the menu with a signed-in player, starts a match and ends it by hand, then
// follows the result screen.
class ResultScreen : public WholeGame {
protected:
    ResultScreen() { enterGame(); }

    // T must be the class, or a base of it, that startMatch() creates for this mode: the cast to a
    // reference throws otherwise. The returned reference stays valid as long as `match` holds the
    // layer.
    template <class T> T& start(GameMode mode) {
        match = startMatch(mode);
        waitSeconds(4);
        return dynamic_cast<T&>(*match);
    }
    void waitAndTap(const std::string& button) {
        waitFor(button);
        waitSeconds(0.6f);  // until it has stopped moving
        tap(button);
    }

    RefPtr<GameLayer> match;
};

}  // namespace

TEST_F(ResultScreen, VideoDoublesTheReward) {
    const int coins = balance("CoinsNum");
    start<GameLayer>(GameMode::League).delayShowGameOver(true, false);
    waitAndTap("doubleBtn");
    waitSeconds(2);
    saveScreenshot("result-doubled");
    // The text shows the doubled total, and the balance below must grow by the same 200.
    EXPECT_EQ(text("num"), "+200");
    // Nothing is pressed after this tap, so the screen must return to the menu by itself.
    tap("getBtn");  // already disabled
    waitFor("ButtonMatch");
    waitSeconds(3);
    EXPECT_EQ(balance("CoinsNum"), coins + 200);
    saveScreenshot("result-in-menu");
}

TEST_F(ResultScreen, VideoContinuesTheGoldPigMatch) {
    const int coins = balance("CoinsNum");
    auto& goldPig = start<GoldPigLayer>(GameMode::GoldPig);
    // The coins are set directly, which spares the test from playing for them.
    goldPig.coins = 50;
    goldPig.delayShowGameOver(false, false);
    waitAndTap("doubleBtn");
    waitSeconds(6);
    EXPECT_FALSE(findVisible("getBtn"));
    EXPECT_EQ(balance("CoinsNum"), coins + 50);
    // The 50 coins of the first end are already paid, so the second end adds the difference of 30.
    // The balance ends at +80, not at +130.
    goldPig.coins = 80;
    goldPig.delayShowGameOver(false, false);
    waitAndTap("getBtn");
    EXPECT_EQ(text("num"), "+80");
    EXPECT_FALSE(findVisible("doubleBtn")) << "only one retry is allowed";
    waitFor("ButtonMatch");
    EXPECT_EQ(balance("CoinsNum"), coins + 80);
}

TEST_F(ResultScreen, GoldPigCoinsArePaidBeforeTheScreenOpens) {
    const int coins = balance("CoinsNum");
    auto& goldPig = start<GoldPigLayer>(GameMode::GoldPig);
    goldPig.coins = 50;
    // The match runs out during the next two seconds. The coins must be in the balance while the
    // reward panel is still closed.
    goldPig.secondsLeft = 1;
    waitSeconds(2);
    EXPECT_FALSE(findVisible("rewardPanel"));
    EXPECT_EQ(balance("CoinsNum"), coins + 50);
}

TEST_F(ResultScreen, GoldPigMatchWithoutHitsShowsNoReward) {
    start<GoldPigLayer>(GameMode::GoldPig).delayShowGameOver(true, false);
    waitFor("getBtn");
    EXPECT_TRUE(findVisible("nothing"));
    EXPECT_FALSE(findVisible("num"));
    EXPECT_FALSE(findVisible("doubleBtn"));
    waitAndTap("getBtn");
    waitFor("ButtonMatch");
}

TEST_F(ResultScreen, RefusedRewardIsNotShown) {
    const int coins = balance("CoinsNum");
    // This must come before the match ends, because the refusal applies to the next message of
    // this kind.
    server->refuseNext(command::countMatch, result::invalidRequest);
    start<GameLayer>(GameMode::League).delayShowGameOver(true, false);
    waitFor("getBtn");
    waitSeconds(1);
    saveScreenshot("result-refused");
    EXPECT_FALSE(findVisible("num"));
    // The player can still leave the screen, and the balance stays as it was.
    waitAndTap("getBtn");
    waitFor("ButtonMatch");
    EXPECT_EQ(balance("CoinsNum"), coins);
}
