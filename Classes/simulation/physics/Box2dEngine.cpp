#include "simulation/physics/Box2dEngine.h"

#include <utility>

Box2dEngine::Box2dEngine(float netX) : netX(netX), shuttle(PhysicsShape::load("Physics.plist", "shuttlecock2")) {}

int Box2dEngine::createOneBirdie(bool fastFallDrag) {
    setTraceType(++lastId, fastFallDrag);
    return lastId;
}

void Box2dEngine::applyHit(int id, Vec2 impulse, Vec2 position, float stepTime) {
    if (id < 1 || id > lastId) return;
    Trace& trace = traces[id];
    lastHit = {impulse, position, stepTime, trace.fastFallDrag};
    trace = computeFlight(lastHit, netX, shuttle);
    flown = true;
}

Trace Box2dEngine::tryHit(Vec2 impulse, Vec2 position, float stepTime) const {
    return computeFlight({impulse, position, stepTime}, netX, shuttle);
}

bool Box2dEngine::preCaculate(int) { return std::exchange(flown, false); }

void Box2dEngine::copyTrace(int id, std::vector<TracePoint>& points) const {
    const auto trace = traces.find(id);
    points = trace == traces.end() ? std::vector<TracePoint>() : trace->second.points;
}
