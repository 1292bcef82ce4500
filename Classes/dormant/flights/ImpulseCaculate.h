#pragma once

#include <array>

#include "core/RandomCenter.h"
#include "dormant/flights/ImpulseMap.h"
#include "simulation/control/ActType.h"

// How high around the player the shuttle is struck.
enum class HitAreaHeight { Low, Middle, High };

// Picks impulses out of the second table, for either half of the court.
class ImpulseCaculate {
public:
    ImpulseCaculate(float netX, RandomCenter& chance) : netX(netX), chance(chance) {}
    // Reads the lines from "gameData.json".
    void initImpulseMap();

    // x: where the shuttle is wanted to land, and then where it will. A bad hit mostly doesn't reach the net.
    Vec2 caculateImpulse(Vec2 hit, float& x, ActType act, HitAreaHeight area, bool isBad);

private:
    Vec2 getImpulse(Vec2 hit, float& x, ActType act, HitAreaHeight area);
    Vec2 getBadQualityImpluse(Vec2 hit, float& x, ActType act, HitAreaHeight area);
    int getImpusleMapInex(Vec2 hit, ActType act, HitAreaHeight area);

    const float netX;
    RandomCenter& chance;
    int lineEvent = 0, faultEvent = 0;
    std::array<ImpulseLine, std::size(BirdiePosArray)> lines;
};
