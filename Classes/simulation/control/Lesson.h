#pragma once

#include <string>

// The very first match is a lesson; this is what its players ask the teacher and tell him.
class Lesson {
public:
    virtual ~Lesson() = default;
    virtual int getStep() const = 0;
    virtual void nextStep() = 0;
    // The place on the ground that the player is to walk to.
    virtual bool isTargetShown() const = 0;
    virtual float getTargetX() const = 0;
    // A player who stands still gets a hint after some seconds.
    virtual void enableTutorialTimeLimit(bool on, float seconds) = 0;
    // The shuttle hangs in the air until the player has pressed this button.
    virtual void showHitPauseTips(const std::string& button) = 0;
    virtual void clearPauseEffect() = 0;
    // The player has pressed a button to hit: whatever tip waits for that is done.
    virtual void closeTips() = 0;
};
