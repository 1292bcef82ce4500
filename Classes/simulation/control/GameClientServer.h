#pragma once

#include <deque>

#include "simulation/control/ActType.h"
#include "simulation/control/PlayerTypes.h"

// Input queues of the two players, filled by buttons, keys and the AI. The match empties them once a frame.
class GameClientServer {
public:
    // Ignores an action that equals the last one in the queue.
    void pushAct(ActType type, StandSide side);
    std::deque<ActType>& acts(StandSide side) { return side == LeftSide ? left : right; }
    void clear();
    // Removes queued strokes, so that those pressed during a pause aren't played after it.
    void dropStrokes();

private:
    std::deque<ActType> left, right;
};
