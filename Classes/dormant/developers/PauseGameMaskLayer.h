#pragma once

#include "engine/loop/ColorLayer.h"

// Pauses the game under a red overlay until it is touched, to inspect a frame.
class PauseGameMaskLayer : public ColorLayer {
public:
    // Does nothing if there is one already.
    static void createAndAddToRunningScene();
    static bool removeIfExist();
    static void pauseGame();
    static void resumeGame();

    bool init() override;
    bool onTouchBegan(Touch& touch) override;
    void cleanup() override;
};
