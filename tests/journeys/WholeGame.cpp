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
    restartGame();
    activity::end();
}

void WholeGame::steps(int count) {
    while (count-- > 0) {
        Online::steps(1);
        host::call("poll", int((now - start) * 1000));
    }
}

void WholeGame::signInAsGuest() {
    waitFor("GuestLoginBtn");
    tap("GuestLoginBtn");
    waitFor("loading_Bar");
    player = NetDataCenter::getInstance()->getUserId();
    if (isLeftAlone) skipOffers();
}

void WholeGame::skipOffers() {
    server->setValues(player, R"({"DailyGiftGetted":true})");
    for (const char* shown : {"hasShowOfflineReward", "newStartPackageShowed", "hasShowLottry", "SkinGift2023Showed"}) {
        KeyValueStore::set(shown, true);
    }
}

void WholeGame::enterGame() {
    signInAsGuest();
    skipLessons();
    waitFor("ButtonMatch");
}

void WholeGame::enterAgain() {
    CommonUtils::transToLoginScene(false);
    seconds(0.1f);
    enterGame();
}

bool WholeGame::tapIfThere(const std::string& button) {
    if (!see(button)) return false;
    tap(middleOf(button));
    return true;
}
