#include "engine/loop/Director.h"
#include "engine/loop/Touch.h"
#include "tests/journeys/Journey.h"

// The first minute of every player: a screen, a button that answers, and the way out.
TEST_F(Journey, LoginScreenAnswersATap) {
    waitFor("GuestLoginBtn");
    seconds(1);
    picture("login");
    tap("GuestLoginBtn");
    picture("login-tapped");

    EXPECT_FALSE(Director::In().isEnded());
    press(KeyBack);
    EXPECT_TRUE(Director::In().isEnded());
}
