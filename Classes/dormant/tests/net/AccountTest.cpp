/*
 * Tests how an account gets connected: restoring a lost connection, uploading values kept on the
 * device at the first login, and signing in with a social account. All of it is asynchronous, so
 * callbacks write to a shared log and the tests wait for the expected text. The social sign-in
 * talks to a local HTTP peer in place of the real service.
 */
#include <utility>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "dormant/account/FirstUpload.h"
#include "dormant/account/HttpUtils_LoginHelper.h"
#include "dormant/account/SignIn.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "tests/engine/Peers.h"

TEST_F(Dormant, LostConnectionIsRestoredAutomatically) {
    Events::In().listen(signedInEvent, [this](void*) { callbackLog += "signed in "; });
    const auto& connection = *WWebSocketUtils::getInstance();
    server->disconnect(player);
    // The game has to notice the loss first, otherwise there would be nothing to restore.
    waitUntil([&] { return !connection.isConnected(); });
    reconnectAutomatically();
    waitForLog("signed in ");

    // Without a server the automatic attempt can't succeed, so the game asks the player. The
    // server is started again before YES is tapped, so that the new attempt finds it.
    server.reset();
    waitUntil([&] { return !connection.isConnected(); });
    reconnectAutomatically();
    waitUntil([this] { return findVisible("YES"); });
    startServer();
    tap("YES");
    waitForLog("signed in ");
}

TEST_F(Dormant, ProgressStoredOnTheDeviceIsUploaded) {
    // The four values cover a number, a negative number, a flag and a text, since each type has to
    // survive the upload.
    KeyValueStore::set(key::gamesPlayed.name, 12);
    KeyValueStore::set(key::tournamentRound.name, -1);
    KeyValueStore::set(key::signInGiftTakenToday.name, true);
    KeyValueStore::set(key::starterPackStart.name, "1700000000");
    firstLoginUpload(logCallback("uploaded"));
    waitForLog("uploaded ");
    EXPECT_EQ(store().getDataForKey(key::gamesPlayed), 12);
    EXPECT_EQ(store().getDataForKey(key::tournamentRound), -1);
    EXPECT_EQ(store().getDataForKey(key::signInGiftTakenToday), true);
    EXPECT_EQ(store().getDataForKey(key::starterPackStart), "1700000000");
}

TEST_F(Dormant, SocialAccountSignsInOverTheWebApi) {
    HttpPeer peer;
    std::string& address = Settings::In().socialAddress;
    // Points the game at the peer and keeps the real address, which the last line of the test puts
    // back for later tests.
    const std::string before = std::exchange(address, peer.url(""));
    // The peer finds its answers by the whole path. The second path contains t and o from the
    // first reply, so the user's data arrives only if the game passes both on.
    const std::string token = "/sns/oauth2/access_token?appid=&secret=&code=c&grant_type=authorization_code",
                      user = "/sns/userinfo?access_token=t&openid=o";
    // A picture that is null makes the sign-in fail, yet the name and the id are still reported.
    // Without an openid, or with a reply that isn't JSON, all fields stay empty and only the three
    // spaces between them remain.
    const struct {
        const char *token, *user, *callbackLog;
    } cases[] = {
        {R"({"openid":"o","access_token":"t"})", R"({"nickname":"Bo","headimgurl":"p"})", "yes Bo p o"},
        {R"({"openid":"o","access_token":"t"})", R"({"nickname":"Bo","headimgurl":null})", "no Bo  o"},
        {R"({"access_token":"t"})", "", "no   "},
        {"<html>", "", "no   "},
    };
    for (const auto& [tokenReply, userReply, expected] : cases) {
        peer.answers[token] = httpAnswer(tokenReply);
        peer.answers[user] = httpAnswer(userReply);
        callbackLog.clear();
        HttpUtils_LoginHelper::getDataFromNetwork_ForSocialAccountUserInfo(
            true, "c", [this](bool succeeded, const SocialAccountUserInfo& info) {
                callbackLog = (succeeded ? "yes " : "no ") + info.name + " " + info.picture + " " + info.openId;
            });
        EXPECT_EQ(NetRequestAnim_singleton::getInstance()->getCountOfRequest(), 1);
        // The peer answers only while it is polled, so polling is part of the condition.
        waitUntil([&] { return peer.poll(), !callbackLog.empty(); });
        EXPECT_EQ(callbackLog, expected);
        // The request is still counted until the game has run one more step.
        step();
        EXPECT_EQ(NetRequestAnim_singleton::getInstance()->getCountOfRequest(), 0);
    }
    address = before;
}
