#pragma once

#include <memory>

#include "engine/base/Ref.h"

class AIControl;
class AIStrategy;
class RandomCenter;

// Belongs to a match: knows who plays for the computer, finds a style of playing for him, and deals out the chance that
// styles share.
class AIStrategyManager {
public:
    explicit AIStrategyManager(RandomCenter& random) : random(random) {}

    // For each match, right after its RandomCenter has been cleared.
    void resetNewGame();
    int getRandOfSmash() const;
    int getRandOfNetHit() const;
    int getRandOfMiss() const;
    // A part of 1: where a shot is to land, or the computer to wait.
    float getRandOfPlace() const;

    void setControl(AIControl* newControl);
    // By the opponent's data. A new player meets nobody but beginners.
    static std::unique_ptr<AIStrategy> createStrategy(AIControl& computer);
    // The player tries again after a lost set: the opponent goes easy on him, unless he does so anyway.
    void setRetryAIStrategy();

private:
    RandomCenter& random;
    WeakPtr<AIControl> control;
    int smashCursor = 0, netHitCursor = 0, missCursor = 0, placeCursor = 0;
};
