#pragma once

#include <optional>

// What a player learns in his very first match, one after the other.
enum class LessonStep : int { Begin, Welcome, WalkRight, WalkLeft, HitShort, HitLong, Smash, WinPoint, Over };

// The very first match is a lesson; this is what its players ask the teacher and tell him.
class Lesson {
public:
    virtual ~Lesson() = default;
    virtual LessonStep getStep() const = 0;
    virtual void nextStep() = 0;
    // The place on the ground that the player is to walk to, if there is one.
    virtual std::optional<float> getTargetX() const = 0;
    // A player who stands still gets a hint after some seconds.
    virtual void enableTutorialTimeLimit(bool on, float seconds) = 0;
    // The player has pressed a button to hit: whatever tip waits for that is done.
    virtual void closeTips() = 0;
};
