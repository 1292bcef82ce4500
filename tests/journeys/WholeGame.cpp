/*
 * Runs the game, the server and the host together for tests of whole journeys. The constructor
 * starts the host in polled mode and opens the login screen; from then on, each step advances
 * client and server first and polls the host after that.
 */
#include "tests/journeys/WholeGame.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "engine/host/Host.h"
#include "host/Activity.h"
#include "kit/KeyValueStore.h"
#include "ui/base/CommonUtils.h"

WholeGame::WholeGame() {
    EXPECT_TRUE(activity::start({.profileFolder = profile.path, .game = GAME, .polled = true}));
    CommonUtils::transToLoginScene(false);
}

WholeGame::~WholeGame() {
    // The game restarts while the host is still active, so this has to come before the end of the
    // activity.
    restartGame();
    activity::end();
}

void WholeGame::runSteps(int count) {
    while (count-- > 0) {
        ClientServerTest::runSteps(1);
        // The host gets milliseconds since the fixture was built: with start at 2.0 and now at
        // 2.5, it is 500.
        host::call("poll", int((now - start) * 1000));
    }
}

void WholeGame::signInAsGuest() {
    waitFor("GuestLoginBtn");
    tap("GuestLoginBtn");
    waitFor("loading_Bar");
    player = NetDataCenter::getInstance()->getUserId();
    // Has to happen before the main menu opens, which would otherwise show the pop-ups.
    if (suppressesPopUps) markPopUpsAsShown();
}

void WholeGame::markPopUpsAsShown() {
    setStored({{key::signInGiftTakenToday, true}});
    for (const char* key : {"hasShowOfflineReward", "newStartPackageShowed", "hasShowLottry", "SkinGift2023Showed"}) {
        KeyValueStore::set(key, true);
    }
}

void WholeGame::enterGame() {
    signInAsGuest();
    skipTutorial();
    waitFor("ButtonMatch");
}

void WholeGame::reenterGame() {
    CommonUtils::transToLoginScene(false);
    waitSeconds(0.1f);
    enterGame();
}

bool WholeGame::tapIfVisible(const std::string& button) {
    if (!findVisible(button)) return false;
    tap(middleOf(button));
    return true;
}
