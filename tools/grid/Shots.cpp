#include "tools/grid/Shots.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "simulation/physics/NetTouch.h"
#include "tools/grid/FlightFormula.h"

namespace {

// The kinds of shots. This table decides how a rally feels.
struct ShotKind {
    float height;   // at which the shuttle is struck
    float airTime;  // steps of a shot over 1000 pixels; a longer one is higher, and easier for the opponent
    bool smash = false;
};
constexpr ShotKind shotKinds[] = {
    {215, 76},        // l_lowHit1_hard
    {275, 82},        // l_lowHit2_hard
    {215, 84},        // l_lowHit1_normal
    {275, 92},        // l_lowHit2_normal
    {275, 104},       // l_lowHit2_easy
    {315, 68},        // l_highHit1_hard
    {375, 66},        // l_highHit2_hard
    {440, 64},        // l_highHit3_hard
    {315, 94},        // l_highHit1_normal
    {375, 94},        // l_highHit2_normal
    {440, 94},        // l_highHit3_normal
    {375, 104},       // l_highHit2_easy
    {450, 32, true},  // l_lowSmash
    {505, 32, true},  // l_middleSmash
    {560, 32, true},  // l_hightSmash
};

constexpr int columns = 15;
constexpr float columnWidth = 50;
constexpr int shortestShot = 40, longestShot = 690, shotDistance = 16;
constexpr float stepTime = 1 / 63.0f;  // of an ordinary hit

constexpr float shuttleRadius = 16;
constexpr float lowestHit = 220;
constexpr float landingHeight = floorTop + 8;
// Box2D limits the movement per step, and so the speed. Shots from behind the court need more to reach the far end.
constexpr float fastestLaunch = 104 * pixelsPerMetre, fastestFromBehind = 122 * pixelsPerMetre;
constexpr int columnsOfCourt = 11;
constexpr float slowestSmash = 52 * pixelsPerMetre;  // otherwise it would be slower than a clear
constexpr float longestTime = 2.5f;

// The centre of the column. Next to the net, the shuttle would be too close for any shot from below its top.
Vec2 hitPoint(HitLineType line, int column) {
    return {netX - std::max(columnWidth * (column + 0.5f), columnWidth), shotKinds[line].height};
}

// Finds the launch velocities of shots from one column.
class Aim {
public:
    Aim(const FlightFormula& formula, HitLineType line, int column)
        : formula(formula), kind(shotKinds[line]), column(column), start(hitPoint(line, column)) {}

    // The launch velocity of the fastest shot that clears the net and lands this far behind it. Empty if there is none.
    std::optional<Vec2> findVelocity(float distance) const {
        const float fastest = column < columnsOfCourt ? fastestLaunch : fastestFromBehind;
        for (float time = usualTime(distance); time < longestTime; time += stepTime / 5) {
            const Vec2 velocity = formula.launchVelocity(offset(distance), time);
            if (velocity.length() < fastest && passesNet(velocity, distance)) return velocity;
        }
        return std::nullopt;
    }

    // The shortest shots from far behind clear the net only as lobs. Those don't count as drops or smashes.
    bool isLob(float distance) const {
        const std::optional<Vec2> velocity = findVelocity(distance);
        if (!velocity || column < 2) return !velocity;
        if (kind.smash && velocity->length() < slowestSmash) return true;
        const Vec2 usual = formula.launchVelocity(offset(distance), usualTime(distance));
        return formula.peakHeight(*velocity) > formula.peakHeight(usual) + (kind.smash ? 10 : 100);
    }

private:
    Vec2 offset(float distance) const { return {netX + distance - start.x, landingHeight - start.y}; }
    float usualTime(float distance) const {
        return stepTime * std::clamp(kind.airTime * (0.5f + offset(distance).x / 2000), 20.0f, 110.0f);
    }

    // Matches strike the shuttle anywhere in the column, and for long shots up to 65 pixels lower than here.
    bool passesNet(Vec2 velocity, float distance) const {
        const auto clearance = [&](float x, float lower = 0) {
            return formula.clearance(velocity, {x, netTop - start.y + lower});
        };
        const float toNet = netX - start.x;
        // Right at the net there is no flat shot from below its top.
        if (column < 2) {
            const float lower = kind.smash ? 0 : std::min({distance / 5, start.y - lowestHit, 45.0f});
            return clearance(toNet, std::max(lower, 0.0f)) > shuttleRadius;
        }

        const float margin = shuttleRadius + (kind.smash ? 0.12f : 0.24f) * std::min(distance, 300.0f);
        return clearance(toNet) > std::min({margin, distance / 2, toNet * 0.5f}) &&
               clearance(toNet - columnWidth / 2) > shuttleRadius && clearance(toNet + columnWidth / 2) > shuttleRadius;
    }

    const FlightFormula& formula;
    const ShotKind& kind;
    const int column;
    const Vec2 start;
};

// Computes one list of the grid: the shots of one kind from one column.
class ShotMaker {
public:
    ShotMaker(const PhysicsShape& shuttle, const FlightFormula& formula, HitLineType line, int column)
        : shuttle(shuttle), formula(formula), line(line), column(column), aim(formula, line, column) {}

    GridData::Shots shots() const {
        GridData::Shots shots;
        for (int distance = shortestShot; distance <= longestShot; distance += shotDistance) {
            if (shots.empty() && aim.isLob(distance)) continue;
            const auto shot = shotTo(distance);
            if (shot && (shots.empty() || shot->dis > shots.back().dis + shotDistance / 2)) shots.push_back(*shot);
        }
        return shots;
    }

private:
    // Simulates the shot and corrects the aim: high shots fly farther than in the formula, since there is no air above
    // the court.
    std::optional<DisAndImpulse> shotTo(int distance) const {
        float low = 0, high = 2 * distance, target = distance;
        for (int tries = 0; tries < 12; ++tries, target = (low + high) / 2) {
            const std::optional<Vec2> velocity = aim.findVelocity(target);
            if (!velocity) {
                high = target;
                continue;
            }
            const Vec2 impulse = formula.impulse(*velocity) * 10;
            DisAndImpulse shot = {0, int(std::lround(impulse.x)), int(std::lround(impulse.y))};
            const Trace trace = simulateShot(shot, line, column, shuttle);
            shot.dis = int(trace.points[trace.contactIndex].x - netX);
            if (std::abs(shot.dis - distance) < 20) return touchesNet(trace) ? std::nullopt : std::optional(shot);
            (shot.dis < distance ? low : high) = target;
        }
        return std::nullopt;
    }

    const PhysicsShape& shuttle;
    const FlightFormula& formula;
    const HitLineType line;
    const int column;
    const Aim aim;
};

}  // namespace

AllData makeGrid(const PhysicsShape& shuttle) {
    const FlightFormula formula(shuttle);
    AllData grid;
    for (int column = 0; column < columns; ++column) {
        GridData& data = grid.data.emplace_back();
        data.index = column;
        for (int line = l_lowHit1_hard; line <= l_hightSmash; ++line) {
            data.shots(HitLineType(line)) = ShotMaker(shuttle, formula, HitLineType(line), column).shots();
        }
    }
    return grid;
}

Trace simulateShot(const DisAndImpulse& shot, HitLineType line, int column, const PhysicsShape& shuttle) {
    const Vec2 impulse = Vec2{float(shot.iX), float(shot.iY)} / 10;
    return computeFlight({impulse, hitPoint(line, column), stepTime}, netX, shuttle);
}
