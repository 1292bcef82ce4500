#pragma once

#include "engine/loop/ColorLayer.h"

// Stops the whole game behind a red sheet until somebody touches it. For looking at a moment closely.
class PauseGameMaskLayer : public ColorLayer {
public:
    // Nothing happens when there is one already.
    static void createAndAddToRunningScene();
    static bool removeIfExist();
    static void pauseGame();
    static void resumeGame();

    bool init() override;
    bool onTouchBegan(Touch& touch) override;
    void cleanup() override;
};
