// The strokes of PlayerControlVs: in which zone the racket meets the shuttle, and the shot that follows. To be the same
// on both devices they use only integers and the match's own random numbers.

#include "online/match/PlayerControlVs.h"
#include "online/match/VsMatch.h"

namespace {

// Zones by HitRectType, relative to the feet of a player who faces right. Their height is measured from the ground,
// even in a jump.
constexpr IntRect hitIntRects[] = {
    {-105, 25, 230, 100}, {-105, 125, 230, 125}, {-135, 25, 290, 225},
    {-30, 210, 70, 30},   {-120, 250, 220, 125}, {-15, 25, 35, 225},
};

// y of a jump, tick by tick.
constexpr int jumpArrayY[] = {190, 201, 212, 222, 232, 241, 249, 256, 263, 270, 275, 280, 285,
                              288, 291, 294, 296, 297, 298, 297, 296, 295, 292, 290, 286, 282,
                              277, 272, 266, 259, 252, 244, 235, 226, 216, 205, 194, 190};
// jumpTop is an index into the table: at entry 16, a height of 296, a smash meets the shuttle, two
// ticks before the peak of 298. VsFigure.cpp repeats the height and the ticks as its own
// constants.
constexpr int jumpEnd = std::size(jumpArrayY), jumpTop = 16;
constexpr int crouch = 5, landing = 20;  // ticks

// Ticks from the start of a stroke to the contact, and from there until the player can move again.
constexpr int lookAhead = 6, followThrough = 24;

constexpr int intoTheNet = -20;

// The trajectory for a shuttle at this height and a shot of this distance.
HitLineType getNormalLineTypeWithHit(IntPos shuttle, int distance, bool hard) {
    // Exactly 300 still counts as near. At a height of 320 a distance of 350 gives
    // l_highHit2_normal, or l_highHit2_hard if hard, and 300 gives l_highHit1_normal.
    const bool far = distance > 300;
    if (shuttle.y < 275) return far ? l_lowHit2_hard : l_lowHit1_normal;
    if (shuttle.y < 315) return far ? l_highHit1_normal : l_lowHit2_normal;
    if (shuttle.y < 375) return !far ? l_highHit1_normal : hard ? l_highHit2_hard : l_highHit2_normal;
    return !far ? l_highHit2_normal : hard ? l_highHit3_hard : l_highHit3_normal;
}

}  // namespace

IntRect PlayerControlVs::getHitRect(HitRectType zone, int x) const {
    const IntRect& area = hitIntRects[zone];
    // Mirrors the zone for the right player: the first one at x = 500 spans 395 to 625 on the left
    // side and 375 to 605 on the right.
    const int left = side == LeftSide ? x + area.x : x - area.x - area.width;
    return {left, courtGround + area.y, area.width, area.height};
}

// side is 1 for the left player and -1 for the right. The comparison is strict, so a point exactly
// at the net belongs to neither.
bool PlayerControlVs::isOnOwnHalf(IntPos point) const { return (courtNet - point.x) * side > 0; }

// ---- Strokes from the ground

void PlayerControlVs::normalHit(ActControl action) {
    beginAction(action);
    // Decides the whole stroke now, random draws included; normalHitAct later carries out what is
    // stored. It must come before the duration, which depends on the quality.
    setNormalHitLineType(action.type);
    const int ticks = (lookAhead + followThrough) * (stroke.quality == BallQuality::Drive ? 2 : 1);
    frameActs.pushFrameAct(ticks, &PlayerControlVs::actionOverHandle);
    // The end of the stroke is already queued, so a miss costs the same 30 ticks as a normal hit.
    if (stroke.zone == NoZone) return missShuttle();
    frameActs.pushFrameAct(lookAhead - 1, &PlayerControlVs::normalHitAct);
}

void PlayerControlVs::setNormalHitLineType(ActType type) {
    stroke = {};
    if (isServing()) {
        // A serve needs no zone test. A short one adds at most 49 to 250, so it stays below 300
        // and gets l_highHit1_normal.
        stroke.zone = LowZone;
        stroke.contactPoint = getServePositon();
        stroke.distance = getNormalHitDis(type);
        stroke.line = stroke.distance >= 300 ? l_lowHit2_normal : l_highHit1_normal;
        return;
    }
    const IntPos shuttle = match.preGetBirdiePos(lookAhead);
    caculateHitAct(shuttle);
    if (stroke.zone == NoZone) return;
    // Answering a smash overrides the chosen type and the quality of the zone, and comes before
    // the test for exhaustion.
    if (match.getOppoPlayer(side).lastHitWasSmash) return returnSmash();
    if (isExhausted()) return hitExhausted(shuttle);
    hitFromZone(type, shuttle);
}

void PlayerControlVs::caculateHitAct(IntPos shuttle) {
    stroke.contactPoint = shuttle;
    if (!isOnOwnHalf(shuttle)) return;
    // The zones overlap, so their order is the priority: a perfect contact comes first, and the
    // drive, which can take twice as long, is the last resort.
    for (const HitRectType zone : {PerfectZone, LowZone, HighZone, DriveZone}) {
        if (!getHitRect(zone, position.x).containsPoint(shuttle)) continue;
        stroke.zone = zone;
        return;
    }
}

// The chance to fail grows with the number of smashes returned in a row.
void PlayerControlVs::returnSmash() {
    RandomCenter& random = match.random;
    // Draws below 5 fail at first, and below 11 after three returns.
    if (random.getRandOfEvent(chanceEvent, false) < 2 * smashReturnCount + 5) {
        smashReturnCount = 0;
        return failHit(HitFault::SmashNotReturned);
    }
    ++smashReturnCount;
    stroke.line = l_lowHit1_hard;
    stroke.distance = 300 + random.getRandOfEvent(chanceEvent, true);
}

void PlayerControlVs::hitExhausted(IntPos shuttle) {
    RandomCenter& random = match.random;
    // The draw is made even when the count alone decides. Swapping the operands would skip it
    // then, and both devices must make the same draws.
    if (random.getRandOfEvent(chanceEvent, false) < 10 || exhaustedHitCount >= 2) {
        exhaustedHitCount = 0;
        return failHit(HitFault::Exhausted);
    }
    ++exhaustedHitCount;
    stroke.distance = 300 + random.getRandOfEvent(chanceEvent, true);
    stroke.line = getNormalLineTypeWithHit(shuttle, stroke.distance, false);
}

void PlayerControlVs::hitFromZone(ActType type, IntPos shuttle) {
    RandomCenter& random = match.random;
    const bool far = type == ActType::LongHit, low = shuttle.y < 316;
    if (stroke.zone == PerfectZone) {
        const int draw = random.getRandOfEvent(chanceEvent, true);
        stroke.quality = BallQuality::Perfect;
        stroke.distance = far ? 500 + draw % 40 : 80 + draw % 50;
        stroke.line = !low ? l_highHit2_easy : far ? l_lowHit2_easy : l_lowHit1_normal;
    } else if (stroke.zone == DriveZone) {
        stroke.quality = BallQuality::Drive;
        stroke.distance = 400 + random.getRandOfEvent(chanceEvent, true);
        stroke.line = low ? l_lowHit2_easy : l_highHit2_easy;
        // Other strokes leave this at 0, by which VsFigure tells them from a lunge.
        stroke.lungeDirection = shuttle.x >= position.x ? 1 : -1;
    } else {
        const bool hard = random.getRandOfEvent(lineEvent, false) <= 24;
        stroke.distance = getNormalHitDis(type);
        stroke.line = getNormalLineTypeWithHit(shuttle, stroke.distance, hard);
    }
}

void PlayerControlVs::failHit(HitFault fault) {
    stroke.fault = fault;
    stroke.distance = intoTheNet;
    stroke.line = faultHitNotPass;
}

int PlayerControlVs::getNormalHitDis(ActType type) {
    const int skill = record.precision;
    const auto draw = [this](bool scaled) { return match.random.getRandOfEvent(distanceEvent, scaled); };
    // With a precision of 50 and a draw of 15: 300 + 100 + 15 * 103 / 30 = 451. Precision raises
    // the shortest distance, while a draw of 30 gives 503 whatever the precision.
    if (type == ActType::LongHit) return 300 + 2 * skill + draw(false) * (203 - 2 * skill) / 30;
    if (isServing()) return 250 + draw(true) % 50;
    // Precision shortens the longest shots: 50 with a draw of 0 gives 250, and with 15 gives 175.
    // A draw of 30 gives 100 whatever the precision.
    return (30 * (300 - skill) - draw(false) * (200 - skill)) / 30;
}

void PlayerControlVs::normalHitAct() {
    costEndurance(1);
    match.hitBirdie(*this, current.type);
}

// VsFigure compares this tick with the last one it sounded, so a miss that is simulated again is
// not heard twice.
void PlayerControlVs::missShuttle() { missTick = match.tick; }

// ---- Smashes

// The player keeps the direction in which he ran.
void PlayerControlVs::jumpSmash(ActControl action) {
    beginAction(action);
    // VsFigure aims the racket at this prediction. Whether the smash meets the shuttle is decided
    // by followJump at the contact.
    stroke = {.contactPoint = match.preGetBirdiePos(crouch + jumpTop + 1)};
    jumpSpeed = int(lastMove.type) * getSpeed();
    jumpFrame = -1;
    frameActs.pushFrameAct(crouch, &PlayerControlVs::startSmashJump);
}

void PlayerControlVs::followJump() {
    if (jumpFrame < 0) return;
    position.x = walk(position.x, jumpSpeed);
    position.y = jumpArrayY[jumpFrame];
    if (jumpFrame == jumpTop) {
        const bool meets = isOnOwnHalf(match.birdie) && getHitRect(SmashZone, position.x).containsPoint(match.birdie);
        meets ? smashAct() : missShuttle();
    }
    if (++jumpFrame < jumpEnd) return;

    beginAction(ActType::Land);
    // A player who holds a direction is free at once; one who stands still waits out the landing.
    if (lastMove.type != ActType::Stop) return actionOverHandle();
    frameActs.pushFrameAct(landing, &PlayerControlVs::actionOverHandle);
}

void PlayerControlVs::setSmashHitLineType() {
    RandomCenter& random = match.random;
    if (isExhausted()) {
        // The count is shared with tired strokes from the ground: after two successes of either
        // kind the next tired one fails, here without a draw.
        if (exhaustedHitCount >= 2 || random.getRandOfEvent(chanceEvent, false) <= 9) {
            exhaustedHitCount = 0;
            return failHit(HitFault::Exhausted);
        }
        ++exhaustedHitCount;
    }
    // A draw of 12 gives 304, which is far, and 11 gives 298. With the shuttle at 500 the first
    // becomes l_middleSmash and the second l_lowSmash.
    stroke.distance = 240 + random.getRandOfEvent(distanceEvent, false) * 160 / 30;
    const bool high = match.birdie.y >= 505, far = stroke.distance >= 300;
    stroke.line = high && far ? l_hightSmash : high || far ? l_middleSmash : l_lowSmash;
}

void PlayerControlVs::smashAct() {
    setSmashHitLineType();
    costEndurance(1);
    match.hitBirdie(*this, ActType::JumpSmash);
}
