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
    // Waits until the log of the callbacks is exactly this text, then clears it.
    void waitForReports(const std::string& text) {
        playUntil([&] { return heard == text; });
        heard.clear();
    }
};
