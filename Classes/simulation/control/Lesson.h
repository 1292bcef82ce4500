#pragma once

#include <optional>

// The steps of the tutorial, in their order.
enum class LessonStep : int { Begin, Welcome, WalkRight, WalkLeft, HitShort, HitLong, Smash, WinPoint, Over };

// Interface between the tutorial and the players of its match: they ask for the current step and report progress.
class Lesson {
public:
    virtual ~Lesson() = default;
    virtual LessonStep getStep() const = 0;
    virtual void nextStep() = 0;
    // x that the player has to walk to, if the current step has one.
    virtual std::optional<float> getTargetX() const = 0;
    // Starts or stops the countdown to a hint for a player who does nothing.
    virtual void enableTutorialTimeLimit(bool on, float seconds) = 0;
    // Called when the player presses a stroke button, to close the tip that asks for it.
    virtual void closeTips() = 0;
};
