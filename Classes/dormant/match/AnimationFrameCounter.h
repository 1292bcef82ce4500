#pragma once

#include "simulation/avatar/PlayerAnimate.h"

// Counts the frames of a figure's current animation, for matches with rollback.
class AnimationFrameCounter {
public:
    explicit AnimationFrameCounter(PlayerAnimate& figure) : figure(figure) {}

    // Ignores the frame: every animation starts at its first one.
    void playAnimationFromFrame(int, GameAnimationType type, bool loop) {
        frame = 0;
        loops = loop;
        figure.displayAnimation_VsGame(type, loop);
    }
    void updateAniation() { ++frame; }
    int getCurAnimationFrame() const { return frame; }
    bool getIsLoopAnimation() const { return loops; }

private:
    PlayerAnimate& figure;
    int frame = 0;
    bool loops = false;
};
