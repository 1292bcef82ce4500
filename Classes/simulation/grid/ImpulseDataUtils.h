#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "kit/Model.h"
#include "simulation/grid/HitLineType.h"

// A shot of the grid: where it lands, in pixels beyond the net, and ten times its impulse.
struct DisAndImpulse {
    int dis = 0;
    int iX = 0, iY = 0;
    JSON_FIELDS(dis, iX, iY)
};

// The shots from one place, 50 pixels wide; column 0 begins at the net. Each list goes from short to long.
struct GridData {
    using Shots = std::vector<DisAndImpulse>;
    int index = 0;
    Shots l_lowHit1_hard, l_lowHit2_hard, l_lowHit1_normal, l_lowHit2_normal, l_lowHit2_easy;
    Shots l_highHit1_hard, l_highHit2_hard, l_highHit3_hard, l_highHit1_normal, l_highHit2_normal, l_highHit3_normal;
    Shots l_highHit2_easy, l_lowSmash, l_middleSmash, l_hightSmash;
    JSON_FIELDS(index, l_lowHit1_hard, l_lowHit2_hard, l_lowHit1_normal, l_lowHit2_normal, l_lowHit2_easy,
                l_highHit1_hard, l_highHit2_hard, l_highHit3_hard, l_highHit1_normal, l_highHit2_normal,
                l_highHit3_normal, l_highHit2_easy, l_lowSmash, l_middleSmash, l_hightSmash)

    // Faults have no list of their own and fly like easy shots.
    Shots& shots(HitLineType line);
    const Shots& shots(HitLineType line) const { return const_cast<GridData*>(this)->shots(line); }
};

struct AllData {
    std::vector<GridData> data;
    JSON_FIELDS(data)
};

// What to strike the shuttle with. Where the grid has no answer, it drops dead in front of the player.
struct Box2dWorldParam {
    int distance = 0;
    Vec2 impulse = {10, -3};
    float factor = 1;
};

// The impulse grid: turns "this far beyond the net, in this way" into an impulse. Shots go from left to right.
class ImpulseDataUtils {
public:
    // Where the net stands, as for the Box2dEngine of the match.
    explicit ImpulseDataUtils(float netX) : netX(netX) {}

    // An unreadable file leaves the grid empty, with an error in the log.
    void readJsonFile();

    // Tells the column as well, even one that lies outside the grid.
    Box2dWorldParam getBox2dWorldParam(Vec2 hitPosition, float wantedDistance, HitLineType line, int& column) const;
    int hitPositionTransToIndex(Vec2 position) const;
    // The middle of the cell that a position lies in, 50 pixels wide and high.
    Vec2 fixHitPosition(Vec2 position) const;

    AllData grid;

private:
    float netX;
};
