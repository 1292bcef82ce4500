/*
 * Calls the host's functions directly and reads in calls.log what arrived there. The log keeps
 * growing while the game runs, so the first test compares only the part added by its own calls,
 * and the second searches for entries of one kind.
 */
#include "NetSystem/NetModels/Settings.h"
#include "dormant/account/HostCalls.h"
#include "dormant/account/Statistics.h"
#include "dormant/tests/journeys/Dormant.h"
#include "kit/Files.h"

TEST_F(Dormant, HostAnswersCallsThatTheGameNeverMakes) {
    using namespace hostCalls;
    const std::string log = profile.path + "calls.log";
    // Starting the game has already written to the log, and this length marks where the test's own
    // lines begin.
    const size_t before = Files::read(log).size();
    closeHomeAd();
    hideBanner();
    callUpDialog(1);
    sendSuggestion("more courts");
    showLeaderBoard();
    trackUserAdd({{"matches", 1}});
    trackUserSetOnce({{"first_day", 3}});
    EXPECT_TRUE(hasNetworkPermission() && isPushOpen() && isLotteryEnalbe());
    EXPECT_EQ(getCountryCode(), "cn");
    EXPECT_EQ(getAndroidPackageName(), "com.valdro.brelkit");
    inviteFriends("title", "words", "picture", "link", SharePlatform::Moments, logCallback("shared"));
    // The text must match in full, so the order of the calls above matters. SharePlatform::Moments
    // is logged as the number 2.
    EXPECT_EQ(Files::read(log).substr(before), R"(closeHomeAd()
hideBanner()
callUpDialog(1)
sendSuggestion(more courts)
showLeaderboard()" + Settings::In().leaderboard + R"()
trackUserAdd({matches=1})
trackUserSetOnce({first_day=3})
hasNetworkPermission()
isPushOpen()
isLotteryEnalbe()
getCountryCode()
getAndroidPackageName()
shareWebPage(title, words, picture, link, 2)
)");
    // The answer to the share arrives later through the callback, not with the call itself.
    waitUntil([this] { return callbackLog == "shared "; });
}

TEST_F(Dormant, OnlyKnownKindsOfEquipmentHaveAnAnalyticsEvent) {
    // 0 and 7 lie just outside the known kinds, and 6 is the last one inside.
    for (const int kind : {0, 6, 7}) uploadEquipID(kind);
    const std::string calls = Files::read(profile.path + "calls.log"), event = "trackAjustEvent(equip-";
    EXPECT_NE(calls.find(event + "6)"), std::string::npos);
    // The first and the last match are at the same place only if there is a single one.
    EXPECT_EQ(calls.find(event), calls.rfind(event)) << "only kinds 1 to 6 have an event";
}
