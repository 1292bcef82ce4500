/*
 * Hands out shuttle ids and keeps the latest flight of each shuttle, computed with the net and the
 * outline that were fixed at construction.
 */
#include "simulation/physics/Box2dEngine.h"

Box2dEngine::Box2dEngine(float netX) : netX(netX), shuttle(PhysicsShape::load("Physics.plist", "shuttlecock2")) {}

int Box2dEngine::createOneBirdie(bool fastFallDrag) {
    setTraceType(++lastId, fastFallDrag);
    return lastId;
}

void Box2dEngine::applyHit(int id, Vec2 impulse, Vec2 position, float stepTime) {
    if (id < 1 || id > lastId) return;
    Trace& trace = traces[id];
    // The drag setting is read from the old trace before the new one replaces it, and the new
    // trace carries it on.
    trace = computeFlight({impulse, position, stepTime, trace.fastFallDrag}, netX, shuttle);
}

Trace Box2dEngine::tryHit(Vec2 impulse, Vec2 position, float stepTime) const {
    return computeFlight({impulse, position, stepTime}, netX, shuttle);
}
