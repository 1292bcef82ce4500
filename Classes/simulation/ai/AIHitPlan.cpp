// The AI's movement: where to stand and when to strike, so that the shuttle is in the zone from which the chosen shot
// can be played.

#include <algorithm>
#include <cmath>

#include "simulation/ai/AIControl.h"
#include "simulation/control/Match.h"

namespace {

constexpr int reactionToSmash = 5;  // frames
constexpr float farShot = 300;

bool isSmash(HitLineType line) { return line == l_lowSmash || line == l_hightSmash; }
bool isJump(HitLineType line) { return line == l_hightSmash || line == faultSmash; }

// A horizontal strip of an area.
Rect slice(const Rect& area, float bottom, float height) { return {{area.left(), bottom}, {area.size.width, height}}; }

}  // namespace

void AIControl::AIHitLogicStart() {
    plan.hitPending = false;
    plan.moveTarget.reset();
    pushNextAction(ActType::Stop);
    if (plan.giveUpShot) return setMoveTarget(courtCentre() + 500);

    plan.shot = strategy->getHitLineAndFallPos(plan.shot);
    int reaction = isSmash(match.opponentOf(*this).stroke.line) ? reactionToSmash : record->strategy.reactFrame;
    if (isJump(plan.shot.line)) reaction = 0;
    plannedSteps.pushFrameAct(std::max(0, reaction - match.getTraceIndex()), &AIControl::planHit);
}

void AIControl::planHit() {
    while (!selectPointFromALL() && getFixedLine()) {
    }
    perfectHitWanted = plan.shot.perfect;
}

// Replaces a shot that can't be played in time with an easier one. Returns false when there is none.
bool AIControl::getFixedLine() {
    constexpr int none = -1;
    constexpr int easier[] = {
        faultSkip,         // l_lowHit1_hard
        l_lowHit1_hard,    // l_lowHit2_hard
        faultSkip,         // l_lowHit1_normal
        l_lowHit1_normal,  // l_lowHit2_normal
        l_lowHit2_normal,  // l_lowHit2_easy
        l_lowHit2_hard,    // l_highHit1_hard
        l_lowHit2_hard,    // l_highHit2_hard
        l_lowHit2_hard,    // l_highHit3_hard
        l_lowHit2_normal,  // l_highHit1_normal
        l_lowHit2_normal,  // l_highHit2_normal
        l_lowHit2_normal,  // l_highHit3_normal
        l_lowHit2_easy,    // l_highHit2_easy
        l_highHit2_hard,   // l_lowSmash
        none,              // l_middleSmash
        l_highHit2_hard,   // l_hightSmash
        none,              // faultHitNotPass
        none,              // faultSkip
        l_lowHit1_hard,    // faultSmash
    };
    int next = easier[plan.shot.line];
    if (plan.shot.line == l_lowHit2_easy) {
        if (plan.shot.perfect) next = l_highHit2_hard;
        plan.shot.perfect = plan.shot.drive = false;
    }
    if (next != none) plan.shot.line = HitLineType(next);
    return next != none;
}

// Finds the points of the flight that the computer can reach in time, and takes one of them.
bool AIControl::selectPointFromALL() {
    const Rect area = rectTransform(getHitArea(), getPosition());
    std::vector<HitActProperty> hits;
    std::optional<HitActProperty> tooLate;
    const auto& flight = match.getTracePoint();
    for (int i = 0; i < int(flight.size()) && !flight[i].contact; ++i) {
        const float x = flight[i].x, y = flight[i].y;
        if (x <= courtCentre() || y < area.bottom() + 5 || y > area.top() - 5) continue;
        tooLate = {false, x, i - 3};
        if (const auto hit = testHit(i, x, area)) hits.push_back(*hit);
    }
    if (!tooLate) return false;

    plan.hit = hits.empty() ? *tooLate : chooseHit(hits);
    setMoveTarget(plan.hit.moveX);
    plan.hitPending = !hits.empty() || plan.shot.line == faultSkip;
    if (!hits.empty() && isSmash(plan.shot.line)) ++plan.smashesThisRally;
    return plan.hitPending;
}

// Mostly the middle one, which leaves the largest margin.
HitActProperty AIControl::chooseHit(const std::vector<HitActProperty>& hits) const {
    const int number = match.random.getRandOfEvent(0, true);
    const int anyFrom = plan.shot.line == faultSmash ? 0 : plan.shot.line == l_highHit2_hard ? 50 : 70;
    return hits[number >= anyFrom ? number % hits.size() : hits.size() / 2];
}

std::optional<HitActProperty> AIControl::testHit(int index, float x, const Rect& area) const {
    // Frames from the button press to the contact.
    const int hitFrame = index - (isJump(plan.shot.line) ? 22 : 5);
    const int framesLeft = hitFrame - match.getTraceIndex();
    const float offset = getWalkOffset(x, area, framesLeft);
    const int framesNeeded = int(std::ceil(std::abs(offset) / (offset < 0 ? getSpeedL() : getSpeedR())));
    if (framesLeft <= framesNeeded) return std::nullopt;
    return HitActProperty{isJump(plan.shot.line), getPosition().x + offset, hitFrame};
}

// How far to walk until the area reaches x, or just misses it for a smash that has to fail.
float AIControl::getWalkOffset(float x, const Rect& area, int framesLeft) const {
    if (plan.shot.line == faultSmash) {
        const float toLeft = x - (area.left() - 10), toRight = area.right() + 10 - x;
        if (toLeft <= 0 || toRight <= 0) return 0;
        return toLeft < toRight ? toLeft : -toRight;
    }
    const float margin = plan.shot.line == l_hightSmash ? 10 : 5;
    const float tooFarLeft = std::min(x - (area.left() + margin), 0.0f);
    const float tooFarRight = std::max(x - (area.right() - margin), 0.0f);
    const float shortest = tooFarLeft + tooFarRight;
    if (shortest == 0 || plan.shot.line == l_hightSmash) return shortest;
    // If there is time, centre the area on the shuttle.
    const float toMiddle = x - area.middle().x;
    return std::abs(toMiddle) < getSpeedL() * float(framesLeft) ? toMiddle : shortest;
}

// ---- The area from which each shot is played, relative to the feet

Rect AIControl::getHitArea() const {
    const Rect &low = getHitRect(LowZone), &high = getHitRect(HighZone), &smash = getHitRect(SmashZone);
    const bool far = plan.shot.fallPos > farShot;
    if (plan.shot.line == l_lowHit1_hard && isSmashComing()) return smashReturnArea;
    switch (plan.shot.line) {
        case l_lowHit1_hard:
        case l_lowHit1_normal: return slice(low, low.bottom(), 50);
        case l_lowHit2_hard:
        case l_lowHit2_normal:
        case l_lowHit2_easy: return getQualityArea(low, far ? 25 : 85);
        case l_highHit1_hard:
        case l_highHit1_normal: return far ? slice(low, low.bottom() + 50, 50) : slice(high, high.bottom(), 60);
        case l_highHit2_hard:
        case l_highHit2_normal:
        case l_highHit2_easy: return getQualityArea(high, far ? 125 : 185);
        case l_highHit3_hard:
        case l_highHit3_normal: return slice(high, high.bottom() + 90, 35);
        case l_lowSmash: return getHitRect(LowSmashZone);
        case l_middleSmash: return {};
        case l_hightSmash: return smash;
        case faultHitNotPass: return low;
        case faultSkip: return getMissArea();
        case faultSmash: return {{smash.left(), smash.bottom() - 100}, {smash.size.width, smash.size.height + 100}};
    }
    return {};
}

// Perfect hits and drives have areas of their own.
Rect AIControl::getQualityArea(const Rect& usual, float bottom) const {
    if (plan.shot.perfect) return slice(getHitRect(PerfectZone), bottom, 50);
    if (!plan.shot.drive) return slice(usual, bottom, 50);
    const Rect& drive = getHitRect(DriveZone);
    const float left = plan.incomingLandingX > getPosition().x ? drive.right() - 50 : drive.left();
    return {{left, bottom}, {50, 50}};
}

Rect AIControl::getMissArea() const {
    const Rect& reach = getHitRect(DriveZone);
    const auto& flight = match.getTracePoint();
    const bool inFront = !flight.empty() && flight.back().x < getPosition().x;
    return {{inFront ? reach.right() + 2 : reach.left() - 12, reach.bottom()}, {10, 100}};
}
