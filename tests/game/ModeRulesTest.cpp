// Rules of the world cup, the pass, interstitial ads and skin events.

#include <gtest/gtest.h>

#include "NetSystem/host/InterstitialAdsManager.h"
#include "kit/Clock.h"
#include "kit/KeyValueStore.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "progress/pass/PassRules.h"
#include "progress/worldcup/WorldCupSystem.h"

TEST(WorldCupRules, DefeatOrFiveWinsEndTheRun) {
    // Each case plays its rounds on a copy of this run: in country 4, and paid for.
    const WorldCupRun start{.curCountryId = 4, .hasPayForGame = true};
    // The third value is the last round won, counted from 0, and -1 if there was none. "WWWL" wins
    // rounds 0 to 2, so it is 2, and the defeat puts the progress back to 0. The fifth win moves
    // on to country 5, and the next run has to be paid for again.
    const struct {
        const char* rounds;  // won or lost
        WorldCupRun expected;
        int score = 0;
    } cases[] = {
        {"L", {4, 0, -1, true, true}, 5}, {"W", {4, 1, 0, true, false}},         {"WWWL", {4, 0, 2, true, true}, 40},
        {"WWWW", {4, 4, 3, true, false}}, {"WWWWL", {4, 0, 3, true, true}, 100}, {"WWWWW", {5, 0, 4, false, true}, 0},
    };
    for (const auto& [rounds, expected, score] : cases) {
        WorldCupRun run = start;
        for (const char* round = rounds; *round; ++round) run = playRound(run, *round == 'W');
        EXPECT_EQ(run, expected) << rounds;
        // A score exists only once the run has ended, so rows such as "W" leave it out.
        if (run.needSummary) {
            EXPECT_EQ(getWorldCupPkScore(run.lastTryRoundId), score) << rounds;
        }
    }
}

TEST(PassRules, StarsCompleteOneLevelAtATime) {
    // Level 1 takes 10 stars and level 2 takes 20.
    const LevelPassDatas levels = {{.exp = 10}, {.exp = 20}};
    const struct {
        int level, exp, stars, newLevel, newExp;
    } cases[] = {{1, 0, 9, 1, 9}, {1, 9, 1, 2, 0}, {1, 9, 50, 2, 49}, {2, 49, 1, 3, 30}, {36, 100, 5, 36, 105}};
    for (const auto& [level, exp, stars, newLevel, newExp] : cases) {
        const LevelPass pass = addStars({.level = level, .exp = exp}, stars, levels);
        EXPECT_EQ(std::pair(pass.level, pass.exp), std::pair(newLevel, newExp))
            << "level " << level << " with " << exp << " stars, " << stars << " more";
    }
}

TEST(PassRules, RaisedLevelEndsAtTheTop) {
    // 25 + 15 would be 40, but the level stops at 36, and the 7 stars are dropped.
    EXPECT_EQ(raiseLevel({.level = 25, .exp = 7}, 15), (LevelPass{.level = 36}));
}

TEST(PassRules, CanClaimChecksLevelPassAndEarlierClaims) {
    // At level 3, levels 1 and 2 are completed. The stored text marks the free reward of level 1
    // as claimed, but not its paid one, which is refused just until the type is 4.
    LevelPass pass{.level = 3, .received = getReceivedFlags(",3")};
    EXPECT_FALSE(pass.canClaim(1, PassReward::Free));
    EXPECT_TRUE(pass.canClaim(2, PassReward::Free));
    EXPECT_FALSE(pass.canClaim(3, PassReward::Free));  // not completed
    EXPECT_FALSE(pass.canClaim(1, PassReward::Paid));
    pass.type = 4;
    EXPECT_TRUE(pass.canClaim(1, PassReward::Paid));
    pass.level = 36;
    // 36 is the level after the last reward, so there is nothing to claim for it.
    EXPECT_FALSE(pass.canClaim(36, PassReward::Free));
}

TEST(Interstitials, KeepAnIntervalAndADailyLimit) {
    double now = 1700000000;
    // The clock reads now by reference, so the test moves time on by changing the variable.
    Clock::replace([&] { return now; });
    // Returns how often an ad was counted for this screen so far; a number that doesn't change
    // means that none was shown.
    const auto leaveScreen = [&](InterstitialAdsManager::EN_CURRENT_SHOWING_PANEL panel, const char* counter) {
        InterstitialAdsManager::checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(panel);
        return KeyValueStore::getInt(counter);
    };
    const char* const settings = "numOfShowInterstitialFromSettingToMain";
    const char* const profile = "numOfShowInterstitialFromProfileToMain";
    EXPECT_EQ(leaveScreen(InterstitialAdsManager::Setting, settings), 1);
    // Refused because another screen showed one a moment ago: the interval is shared between
    // screens.
    EXPECT_EQ(leaveScreen(InterstitialAdsManager::Profile, profile), 0);
    now += 100;
    // The interval is over, as the next line proves, so it is the limit of this screen that holds
    // the ad back.
    EXPECT_EQ(leaveScreen(InterstitialAdsManager::Setting, settings), 1);
    EXPECT_EQ(leaveScreen(InterstitialAdsManager::Profile, profile), 1);
    // The replacement refers to a local variable, so it must be gone before the test returns.
    Clock::replace(nullptr);
}

TEST(SkinEvents, FirstConfiguredEventIsUsed) {
    ActivityConfigDataSingleton event;
    event.initParams(Json::parse(R"({"activeConfig":[
        {"activeId":7,"skinId":410,"startTime":100,"endTime":200,"rewardRid2":"101x500","AI3":{"rank":4}},
        {"activeId":8}]})"));
    // A config without a usable event, be it missing, empty or of the wrong type, must not wipe
    // out the event that is loaded.
    for (const char* nothing : {"{}", R"({"activeConfig":[]})", R"({"activeConfig":"soon"})"}) {
        event.initParams(Json::parse(nothing));
    }
    const GiftSkinActivityConfig& config = event.getGiftSkinActivityConfigItem();
    // The opponent in the config has no aiid, which reads as 0.
    EXPECT_EQ(std::tuple(config.activeId, config.skinId, config.AI3.rank, config.AI3.aiid), std::tuple(7, 410, 4, 0));
    EXPECT_EQ(config.rewardRid2, "101x500");
    EXPECT_EQ(std::pair(int(config.startTime), int(config.endTime)), std::pair(100, 200));
}

TEST(SkinEvents, TimeLeftIsZeroOutsideTheEvent) {
    constexpr int start = 100, end = 200;
    // The start belongs to the event and the end doesn't: at 199 one second is left, at 200 none.
    for (const auto& [now, left] : {std::pair(99, 0), {100, 100}, {199, 1}, {200, 0}}) {
        EXPECT_EQ(getSecondsLeft(now, start, end), left) << now;
    }
}
