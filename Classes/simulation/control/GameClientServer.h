#pragma once

#include <deque>

#include "simulation/control/ActType.h"
#include "simulation/control/PlayerTypes.h"

// What buttons, keys and the computer want the two players to do. The match takes it out once a frame.
class GameClientServer {
public:
    // The same action twice in a row counts once.
    void pushAct(ActType type, StandSide side);
    std::deque<ActType>& acts(StandSide side) { return side == LeftSide ? left : right; }
    void clear();
    // What was pressed while the match stood still strikes nothing later.
    void dropStrokes();

private:
    std::deque<ActType> left, right;
};
