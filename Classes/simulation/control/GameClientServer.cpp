/*
 * Manages the players' input queues: pushing MoveLeft, MoveLeft, Stop leaves two entries, while
 * MoveLeft, Stop, MoveLeft keeps all three, since only the last entry is compared.
 */
#include "simulation/control/GameClientServer.h"

void GameClientServer::pushAct(ActType type, StandSide side) {
    std::deque<ActType>& queue = acts(side);
    if (queue.empty() || queue.back() != type) queue.push_back(type);
}

void GameClientServer::dropStrokes() {
    const auto isStroke = [](ActType act) {
        return act == ActType::ShortHit || act == ActType::LongHit || act == ActType::JumpSmash;
    };
    std::erase_if(left, isStroke);
    std::erase_if(right, isStroke);
}

void GameClientServer::clear() {
    left.clear();
    right.clear();
}
