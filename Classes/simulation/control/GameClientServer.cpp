#include "simulation/control/GameClientServer.h"

void GameClientServer::pushAct(ActType type, StandSide side) {
    std::deque<ActType>& waiting = acts(side);
    if (waiting.empty() || waiting.back() != type) waiting.push_back(type);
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
