#pragma once

#include "engine/loop/Director.h"
#include "tests/net/Online.h"

// A player who has signed in and sees an empty stage, for what the game never asks for or shows.
class Dormant : public Online {
protected:
    Dormant() { startSession(); }

    template <class T> RefPtr<T> open(const RefPtr<T>& screen) {
        Director::In().getRunningScene()->addChild(screen);
        seconds(0.5f);
        return screen;
    }
    using Journey::press;
    void press(const char* button) {
        tap(button);
        seconds(0.5f);
    }
    // Waits until the callbacks have said just this, and forgets it.
    void hear(const std::string& words) {
        playUntil([&] { return heard == words; });
        heard.clear();
    }
};
