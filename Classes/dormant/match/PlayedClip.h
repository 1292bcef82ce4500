#pragma once

#include "simulation/avatar/PlayerAnimate.h"

// How far a figure is with its clip, for a match that shows earlier moments again.
class PlayedClip {
public:
    explicit PlayedClip(PlayerAnimate& figure) : figure(figure) {}

    // Every clip starts with its first frame.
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
