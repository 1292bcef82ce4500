/*
 * Turns a hit into a ready-made impulse from a table read from JSON. The distance of the hit from
 * the net picks a column, the trajectory picks one of its lists, and the wanted distance picks a
 * shot in that list. readJsonFile must run first: with an empty grid, each lookup returns the
 * default shot.
 */
#include "simulation/grid/ImpulseDataUtils.h"

#include <algorithm>
#include <cmath>

#include "kit/Files.h"
#include "kit/Log.h"

namespace {

constexpr int cellSize = 50;
constexpr int groundHeight = 190;  // where the players stand
constexpr float longShot = 300;

}  // namespace

// The value of the enum is the index into the table, so both must keep the same order.
GridData::Shots& GridData::shots(HitLineType line) {
    static constexpr Shots GridData::*lists[] = {
        &GridData::l_lowHit1_hard,    &GridData::l_lowHit2_hard,    &GridData::l_lowHit1_normal,
        &GridData::l_lowHit2_normal,  &GridData::l_lowHit2_easy,    &GridData::l_highHit1_hard,
        &GridData::l_highHit2_hard,   &GridData::l_highHit3_hard,   &GridData::l_highHit1_normal,
        &GridData::l_highHit2_normal, &GridData::l_highHit3_normal, &GridData::l_highHit2_easy,
        &GridData::l_lowSmash,        &GridData::l_middleSmash,     &GridData::l_hightSmash,
    };
    return this->*(line >= 0 && line < int(std::size(lists)) ? lists[line] : &GridData::l_highHit2_easy);
}

void ImpulseDataUtils::readJsonFile() {
    std::string reason;
    const auto read = ajson::tryRead<AllData>(Files::read("GameImpulse.json"), &reason);
    if (!read) Log::error("GameImpulse.json: %s", reason.c_str());
    grid = read.value_or(AllData());
}

// Rounds to a distance of the grid: short shots up, to clear the net, long ones down, to stay on the court.
Box2dWorldParam ImpulseDataUtils::getBox2dWorldParam(Vec2 hitPosition, float wantedDistance, HitLineType line,
                                                     int& column) const {
    column = hitPositionTransToIndex(hitPosition);
    if (column >= int(grid.data.size())) return {};

    const auto& shots = grid.data[column].shots(line);
    auto shot = std::find_if(shots.begin(), shots.end(), [&](const auto& shot) { return shot.dis > wantedDistance; });
    if (shot == shots.end()) return {};
    // Steps back to the last shot that isn't beyond the wanted distance. With shots at 280 and
    // 320, a wish for 310 finds 320 and returns 280, while a wish for 290 stays at 320.
    if (wantedDistance >= longShot && shot != shots.begin()) --shot;
    return {shot->dis, {shot->iX / 10.0f, shot->iY / 10.0f}};
}

int ImpulseDataUtils::hitPositionTransToIndex(Vec2 position) const {
    return int(std::abs(netX - position.x) / cellSize);
}

// With the net at 568, the position (448, 270) lies in column 2 and row 1, which gives the centre
// (443, 265).
Vec2 ImpulseDataUtils::fixHitPosition(Vec2 position) const {
    const int fromNet = cellSize * hitPositionTransToIndex(position) + cellSize / 2;
    const int row = int((position.y - groundHeight) / cellSize);
    return {position.x <= netX ? netX - fromNet : netX + fromNet, float(cellSize * row + groundHeight + cellSize / 2)};
}
