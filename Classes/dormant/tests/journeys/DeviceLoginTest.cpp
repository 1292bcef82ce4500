/*
 * Signs in with a device account, loses the connection, and signs in again. The same device must
 * get its old account back, while a different device name must lead to another one.
 */
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "dormant/account/SignIn.h"
#include "engine/host/Host.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/CommonUtils.h"

using DeviceLogin = WholeGame;

// After a lost connection, the device account is signed in again like any other.
TEST_F(DeviceLogin, SignsInWithoutASocialAccount) {
    // Stores the new id in player only after loading has begun, since the server and balance calls
    // of the test work on that player.
    const auto signIn = [this] {
        waitFor("GuestLoginBtn");
        guestLogin_raw();
        waitFor("loading_Bar");
        player = NetDataCenter::getInstance()->getUserId();
    };
    host::call("setSignsIn", false);
    signIn();
    const int first = player;
    skipTutorial();
    waitFor("ButtonMatch");
    // The reward of 50 is sent a second after the server has dropped the player. It must still
    // reach the balance, so the game has to recover by itself.
    server->disconnect(player);
    waitSeconds(1);
    host::call("sendReward", "coins", 50);
    waitSeconds(2);
    EXPECT_EQ(balance("CoinsNum"), 550);
    CommonUtils::transToLoginScene(false);
    waitSeconds(0.1f);
    signIn();
    EXPECT_EQ(player, first);

    CommonUtils::transToLoginScene(false);
    waitFor("GuestLoginBtn");
    HttpUserInfo guest;
    guest.accountType = HttpUserInfo::Guest;
    accountLoginWithCallback(
        "another device", guest, NetModelSpace::UserLoginParameter::LoginScreen, [this] { callbackLog = "signed in"; },
        nullptr);
    waitUntil([this] { return callbackLog == "signed in"; });
    EXPECT_NE(NetDataCenter::getInstance()->getUserId(), first);
}
