#pragma once

#include <memory>

#include "engine/base/Ref.h"

class AIControl;
class AIStrategy;
class RandomCenter;

// Creates the playing style of a match's computer opponent, and provides the random numbers that all styles share.
class AIStrategyManager {
public:
    explicit AIStrategyManager(RandomCenter& random) : random(random) {}

    // Call it right after the match's RandomCenter has been cleared.
    void resetNewGame();
    // From 0 to 29, compared with the chances of smashes, net shots and misses.
    int getRandOfSmash() const;
    int getRandOfNetHit() const;
    int getRandOfMiss() const;
    // From 0 to 1, for places where a shot lands or the computer waits.
    float getRandOfPlace() const;

    void setControl(AIControl* newControl);
    // Chosen by the opponent's data; against newcomers it is always AIStrategyFirstGame.
    static std::unique_ptr<AIStrategy> createStrategy(AIControl& computer);
    // Call it when the player retries a lost set: switches to the easy style, unless the opponent's data name
    // "gradeOne" or "firstGame".
    void setRetryAIStrategy();

private:
    RandomCenter& random;
    WeakPtr<AIControl> control;
    int smashEvent = 0, netHitEvent = 0, missEvent = 0, placeEvent = 0;
};
