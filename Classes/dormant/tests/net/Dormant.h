#pragma once

#include "engine/loop/Director.h"
#include "tests/net/ClientServerTest.h"

// Fixture for unused features: a signed-in player and an empty scene.
class Dormant : public ClientServerTest {
protected:
    Dormant() { startSession(); }

    template <class T> RefPtr<T> open(const RefPtr<T>& screen) {
        Director::In().getRunningScene()->addChild(screen);
        waitSeconds(0.5f);
        return screen;
    }
    void press(const char* button) {
        tap(button);
        waitSeconds(0.5f);
    }
    // Waits until the log of the callbacks is exactly this text, then clears it.
    void waitForLog(const std::string& text) {
        waitUntil([&] { return callbackLog == text; });
        callbackLog.clear();
    }
};
