/*
 * Serves pictures and config texts from an HTTP peer within the test and checks what the download
 * functions pass to their callbacks. Answers that carry a web page instead of the wanted content
 * must end as a null texture or an empty text, although their status is fine. The peer answers
 * only when polled, so the waits do that too.
 */
#include "NetSystem/connection/HttpUtils.h"
#include "dormant/commands/Downloads.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/loop/Window.h"
#include "kit/Files.h"
#include "tests/engine/Peers.h"

TEST_F(Dormant, DownloadedPictureBecomesATexture) {
    HttpPeer peer;
    const std::string path = Files::writableFolder() + "face.png";
    Window::In()->capture().savePng(path);
    peer.answers["/face"] = httpAnswer(Files::read(path));
    peer.answers["/page"] = httpAnswer("<html>login page");
    for (const char* url : {"/face", "/page"}) {
        getHttpTexture(peer.url(url), [this](const RefPtr<Texture>& texture) {
            // A texture that could not be made is logged as width 0.
            callbackLog += std::to_string(texture ? texture->getPixelsWide() : 0) + " ";
        });
    }
    const std::string width = std::to_string(Pixels::load(path).width);
    waitUntil([&] { return peer.poll(), callbackLog == width + " 0 "; });
}

TEST(AvatarUrl, SelectsOneOfTheDefaultAvatars) {
    EXPECT_EQ(getAvatarUrl("http://faces/", 3, -7), "http://faces/2.jpg");
    EXPECT_EQ(getAvatarUrl("", 0, 5), "1.jpg");
}

namespace {

// Holds the peer and a blocking get() for the tests of the cached config. One peer serves all
// requests of a test, so its answers can be changed between them.
class MonthlyPassConfig : public Dormant {
protected:
    std::string get(const std::string& file) {
        // Marks that the callback has not run yet. An empty text would not do, as it means a
        // refused answer.
        std::string text = "no answer";
        HttpUtils::levelPassUrl = peer.url(file);
        getLevelPassConfig([&](const std::string& found) { text = found; });
        waitUntil([&] { return peer.poll(), text != "no answer"; });
        return text;
    }

    HttpPeer peer;
};

}  // namespace

TEST_F(MonthlyPassConfig, IsCachedUntilTheFileNameChanges) {
    peer.answers["/may"] = httpAnswer("[5]");
    EXPECT_EQ(get("/may"), "[5]");
    peer.answers["/may"] = peer.answers["/page"] = httpAnswer("<html>login page");
    EXPECT_EQ(get("/may"), "[5]") << "the cached file must be used";
    EXPECT_EQ(get("/page"), "");
    // Loading /page has replaced the cached file, so /may is requested again and now yields a web
    // page.
    EXPECT_EQ(get("/may"), "") << "only the latest file is cached";
}

TEST_F(MonthlyPassConfig, NeedsAValidFileName) {
    EXPECT_EQ(get("/"), "");
    peer.answers["/.."] = peer.answers["/.may"] = httpAnswer("[7]");
    EXPECT_EQ(get("/.may"), "") << "a name with a leading dot is rejected";
    EXPECT_EQ(get("/.."), "") << "a name with a leading dot is rejected";
}
