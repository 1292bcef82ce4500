#pragma once

#include "engine/loop/Director.h"
#include "tests/net/Online.h"

// Fixture for unused features: a signed-in player and an empty scene.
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
    // Waits until the callbacks have reported exactly these words, then clears them.
    void hear(const std::string& words) {
        playUntil([&] { return heard == words; });
        heard.clear();
    }
};
