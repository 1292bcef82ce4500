#pragma once

#include <array>

#include "core/RandomCenter.h"
#include "dormant/flights/ImpulseMap.h"
#include "simulation/control/ActType.h"

// Height of the contact with the shuttle, relative to the player.
enum class HitAreaHeight { Low, Middle, High };

// Chooses impulses from the alternative table (ImpulseMap.h), for both sides of the court.
class ImpulseCaculate {
public:
    ImpulseCaculate(float netX, RandomCenter& chance) : netX(netX), chance(chance) {}
    // Reads the lines from "gameData.json".
    void initImpulseMap();

    // Replaces `x`, the wanted landing point, with the expected one, unless the shot falls short of the net. Most bad
    // hits do.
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
