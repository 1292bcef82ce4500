#include "engine/loop/Director.h"
#include "engine/loop/Touch.h"
#include "engine/sound/Sound.h"
#include "kit/Log.h"
#include "tests/journeys/Journey.h"

// The first minute of every player: a screen, a button that answers, and the way out.
TEST_F(Journey, LoginScreenAnswersATap) {
    std::string heard;
    Sound::In().onStart = [&](const std::string& name) { heard += name + ' '; };
    waitFor("GuestLoginBtn");
    seconds(1);
    picture("login");
    tap("GuestLoginBtn");
    picture("login-tapped");
    Sound::In().onStart = nullptr;
    EXPECT_EQ(heard, "ResourcesV300/sounds/MainMusic1.mp3 ResourcesV300/sounds/button.mp3 ");
}

TEST_F(Journey, BackKeyOnTheLoginScreenEndsTheGame) {
    waitFor("GuestLoginBtn");
    EXPECT_FALSE(Director::In().isEnded());
    press(KeyBack);
    EXPECT_TRUE(Director::In().isEnded());
}

// Half a download, say: nothing to see, a log full of reasons, and no crash.
TEST(DamagedGame, StartsWithoutItsPackage) {
    const ScratchFolder package, profile;
    const int before = Log::errorCount();
    GameOptions options;
    options.packageFolder = package.path;
    options.profileFolder = profile.path;
    options.offscreen = true;
    const LaunchedGame game(options);
    for (int i = 0; i < 100; ++i) Director::In().step();
    EXPECT_TRUE(game);
    EXPECT_GT(Log::errorCount(), before);
    expectErrors(Log::errorCount() - before);
}
