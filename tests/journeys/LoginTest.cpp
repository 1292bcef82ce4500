#include "engine/loop/Director.h"
#include "engine/loop/Touch.h"
#include "engine/sound/Sound.h"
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
