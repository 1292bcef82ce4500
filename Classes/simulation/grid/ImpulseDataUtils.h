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

// The shots from one column of the grid, 50 pixels wide; column 0 begins at the net. Lists are sorted by distance.
struct GridData {
    using Shots = std::vector<DisAndImpulse>;
    int index = 0;
    Shots l_lowHit1_hard, l_lowHit2_hard, l_lowHit1_normal, l_lowHit2_normal, l_lowHit2_easy;
    Shots l_highHit1_hard, l_highHit2_hard, l_highHit3_hard, l_highHit1_normal, l_highHit2_normal, l_highHit3_normal;
    Shots l_highHit2_easy, l_lowSmash, l_middleSmash, l_hightSmash;
    JSON_FIELDS(index, l_lowHit1_hard, l_lowHit2_hard, l_lowHit1_normal, l_lowHit2_normal, l_lowHit2_easy,
                l_highHit1_hard, l_highHit2_hard, l_highHit3_hard, l_highHit1_normal, l_highHit2_normal,
                l_highHit3_normal, l_highHit2_easy, l_lowSmash, l_middleSmash, l_hightSmash)

    // Faults have no list and use that of l_highHit2_easy.
    Shots& shots(HitLineType line);
    const Shots& shots(HitLineType line) const { return const_cast<GridData*>(this)->shots(line); }
};

struct AllData {
    std::vector<GridData> data;
    JSON_FIELDS(data)
};

// A shot found in the grid. Where it has none, the default drops the shuttle in front of the player.
struct Box2dWorldParam {
    int distance = 0;
    Vec2 impulse = {10, -3};
    float factor = 1;  // always 1
};

// The impulse grid: looks up the impulse for a trajectory and a distance beyond the net, for shots to the right.
class ImpulseDataUtils {
public:
    // x of the net, the same as in the Box2dEngine of the match.
    explicit ImpulseDataUtils(float netX) : netX(netX) {}

    // An unreadable file leaves the grid empty, with an error in the log.
    void readJsonFile();

    // Sets `column` to the column used, even if it lies outside the grid.
    Box2dWorldParam getBox2dWorldParam(Vec2 hitPosition, float wantedDistance, HitLineType line, int& column) const;
    int hitPositionTransToIndex(Vec2 position) const;
    // The centre of the cell that contains a position. Cells are 50 pixels wide and high.
    Vec2 fixHitPosition(Vec2 position) const;

    AllData grid;

private:
    float netX;
};
