/*
 * Checks the address lookup, the upload of unreadable messages and the picture cache against two
 * servers. The scripted peer gives broken, late or partial answers, and the inherited server gives
 * real ones. Lookups append their outcome to callbackLog, and the peer has to be polled while the
 * game runs, or it can't answer. Tests redirect the lookup through Settings::In(), which the
 * fixture restores.
 */
#include <filesystem>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/connection/ImageHttp.h"
#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/tree/Sprite.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "tests/engine/Peers.h"
#include "tests/net/ClientServerTest.h"
#include "tests/support/Paths.h"

// Fixture with a scripted HTTP server beside the real one.
class HttpTest : public ClientServerTest {
protected:
    HttpTest() { HttpUtils::setIsHandleSuccessFully(false); }
    ~HttpTest() override {
        // Pending requests hold callbacks that capture this fixture, so they must be dropped
        // before callbackLog is destroyed.
        HttpUtils::clearAllCallbacks();
        Settings::In() = savedSettings;
    }
    // Logs the country code on success and the status code on failure, each with a space, so a
    // second report shows up as a second word.
    void sendRequest() {
        HttpUtils::userLoginWithCallback(
            [this](const HttpCallbackData& data) { callbackLog += data.countryCode + " "; },
            [this](const std::string&, long code) { callbackLog += std::to_string(code) + " "; });
    }
    // The extra half second after the first outcome gives a duplicate report time to reach the
    // log.
    void waitForReply() {
        waitUntil([&] { return peer.poll(), !callbackLog.empty(); }, "quitBtn");
        waitSeconds(0.5f);
    }

    HttpPeer peer;
    // Copied after the base constructor has run, so the destructor also restores what that
    // constructor has set.
    const Settings savedSettings = Settings::In();
};

using AddressLookup = HttpTest;

TEST_F(AddressLookup, RetriesUntilTheServerAnswers) {
    // The list starts empty, so the last check proves that the reply has filled it.
    HttpDataManager::getServerListMap().clear();
    Settings::In().lookupHost = "127.0.0.1:" + std::to_string(peer.getPort());  // never answers
    sendRequest();
    waitSeconds(1);
    // The first request is still pending here, so "cn " can only come from a later attempt that
    // reads the setting again.
    Settings::In().lookupHost = server->lookupHost();
    waitForReply();  // the game retries after a while
    EXPECT_EQ(callbackLog, "cn ");
    EXPECT_FALSE(findVisible("quitBtn"));
    EXPECT_TRUE(HttpDataManager::getServerListMap().contains(server->socketUrl()));
}

TEST_F(AddressLookup, PartOfAnAddressSelectsTheServer) {
    HttpDataManager::getServerListMap()["ws://another-server"] = "";
    for (const std::string& url : {std::string("ws://another-server"), server->socketUrl()}) {
        HttpDataManager::setAdressString(url.substr(5, 9));
        EXPECT_EQ(HttpDataManager::getAdressString(), url);
    }
}

TEST_F(AddressLookup, UsesTheHostFromTheCommandLine) {
    Settings::In().lookupHost = "127.0.0.1:1";
    const GameOptions options{packageFile(), profile.path, server->lookupHost(), true};
    // The old game must be gone before the new one is constructed; the assignment alone would
    // destroy it afterwards.
    game.reset();
    game = std::make_unique<LaunchedGame>(options);
    waitUntil([] { return HttpDataManager::isCountryCodeChina(); });
}

TEST_F(AddressLookup, TwoRequestsReportOneResultOrError) {
    const std::string path = "/riruvudur/public/?s=Server_ServerAddress.Index&encodeData=";
    Settings::In().lookupHost = "127.0.0.1:" + std::to_string(peer.getPort());
    // A 200 in the log means that the reply arrived but its content was rejected. The map runs the
    // cases sorted by their text, not in the order listed.
    for (const auto& [body, expected] : std::map<std::string, std::string>{
             {httpAnswer("{"), "200 "},
             {httpAnswer("[]"), "200 "},
             {httpAnswer(R"({"address":"","countryCode":"cn","levelPassUrl":"may"})"), "200 "},
             {httpAnswer(R"({"address":"","countryCode":7,"netCodeVersion":105})"), "200 "},
             {"HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n", "500 "},
             {httpAnswer(R"({"address":"","countryCode":"cn","netCodeVersion":105,"serverList":[],"param":7})"),
              "cn "}}) {
        SCOPED_TRACE(body);
        // With an old entry in the log, waitForReply() would not wait for this case.
        callbackLog.clear();
        peer.answers[path] = body;
        sendRequest(), sendRequest();
        waitForReply();
        EXPECT_EQ(callbackLog, expected);
    }
    EXPECT_EQ(HttpUtils::levelPassUrl, "may") << "the URL counts even if the rest of the reply is incomplete";
}

TEST_F(HttpTest, UnreadableMessagesAreUploaded) {
    KeyValueStore::set("errorDataString", "unreadable message");
    HttpUtils::sendErrorMsg();
    waitUntil([&] { return server->unreadableMessages().find("unreadable message") != std::string::npos; });
    EXPECT_EQ(KeyValueStore::getText("errorDataString"), "");
}

TEST_F(HttpTest, OnlyCompletePicturesAreCached) {
    const std::string path = profile.path + "face.png";
    Window::In()->capture().savePng(path);
    const std::string bytes = Files::read(path);
    // Every reply with this header announces the full size, so "/half" ends too early, while
    // "/error" differs from "/face" only in its status.
    const std::string head = "\r\nContent-Length: " + std::to_string(bytes.size()) + "\r\n\r\n";
    peer.answers["/face"] = "HTTP/1.1 200 OK" + head + bytes;
    peer.answers["/error"] = "HTTP/1.1 404 Not Found" + head + bytes;
    peer.answers["/page"] = httpAnswer("<html>Pay first!!");
    peer.answers["/half"] = "HTTP/1.1 200 OK" + head + bytes.substr(0, bytes.size() / 2);

    const RefPtr<ImageHttp> image = ImageHttp::create();
    const RefPtr<Sprite> icon = Sprite::create();
    icon->setName("IconSprite");
    image->addChild(icon);
    Director::In().getRunningScene()->addChild(image);
    const std::string placeholder = "Riruvudur/ShareRes/res/headIconMale.png";
    const auto load = [&](const std::string& url, const std::string& name) {
        image->loadImage_network(peer.url(url), name, placeholder);
        // Measured after the call, so a picture that arrives later must fit the width already
        // shown.
        const Size size = icon->getContentSize();
        // A rejected picture gives no signal to wait for, hence a fixed number of steps.
        for (int i = 0; i < 100; ++i) peer.poll(), step();
        EXPECT_EQ(icon->getContentSize().width, size.width);
        return icon->getPicture()->getName();
    };
    const std::string none = load("", ""), folder = profile.path + "CvHttpImages/";
    EXPECT_EQ(load("/error", "1"), none);
    EXPECT_EQ(load("/half", "2"), none);
    EXPECT_EQ(load("/page", "5"), none);
    // The picture is valid here, so only the name, which leads out of the folder, can cause the
    // refusal.
    EXPECT_EQ(load("/face", "../3"), none);
    EXPECT_EQ(load("/face", "4"), folder + "4.png");
    EXPECT_EQ(load("/nowhere", "4"), folder + "4.png") << "the picture must come from the cache";
    // Rejected downloads must leave no file behind, not even a partial one.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}
