// The strokes of PlayerControl: when and in which zone the racket meets the shuttle, and the shot that follows.

#include <cmath>

#include "core/JsonConfig.h"
#include "simulation/control/Match.h"
#include "simulation/control/PlayerControl.h"

namespace {

// A stroke looks for the shuttle this many frames ahead, from the first to the last.
constexpr int minLookAhead = 6, maxLookAhead = 12;
// Frames from the contact until the player can move again.
constexpr int followThrough = 24;

// Distances count from the net, so a negative one ends on the hitter's own side.
constexpr float intoTheNet = -20;

}  // namespace

// ---- Strokes from the ground

void PlayerControl::setNormalHitAct(ActControl action) {
    beginAction(action);
    // Has to run before the next line, which needs the frame and quality it sets. A plain hit in
    // frame 6 blocks the player for 6 + 24 = 30 frames. A drive in frame 8 takes (8 + 24) * 2 =
    // 64, as its animation runs at half speed.
    setNormalHitLineType(action.type);
    const int frames = (stroke.frame + followThrough) * (stroke.quality == BallQuality::Drive ? 2 : 1);
    actionSteps.pushFrameAct(frames, &PlayerControl::actionOverHandle);
}

void PlayerControl::setNormalHitLineType(ActType type) {
    // This position in frame 6 decides the trajectory and the animation, even if the contact is
    // found in a later frame.
    const Vec2 shuttle = match.preGetBirdiePos(minLookAhead);
    stroke.fault = HitFault::None;
    stroke.frame = minLookAhead;
    if (isServing()) {
        stroke.quality = BallQuality::Plain;
        stroke.zone = LowZone;
        stroke.distance = getNormalHitDis(type);
        stroke.line = stroke.distance < 300 ? l_highHit1_normal : l_lowHit2_normal;
    } else {
        // Sets zone and contact frame first; the branches below then only choose distance, line
        // and quality.
        caculateHitAct(minLookAhead);
        if (isSmashComing()) {
            returnSmash();
        } else if (isExhausted()) {
            hitExhausted(shuttle);
        } else {
            hitFromZone(type, shuttle);
        }
    }
    // The order matters: the animation sets driveDirection, which animateContact() needs to know
    // how far the player slides before the contact.
    setHitAnimation(shuttle);
    if (stroke.zone != NoZone) animateContact();
    hitControl(type);
}

// Looks for the first frame in which the shuttle is within reach. On the left side it calls itself
// with the next frame, from 6 up to 12, so a shuttle that arrives in frame 8 gives a contact in
// frame 8. The right side gets a single look.
void PlayerControl::caculateHitAct(int lookAhead) {
    const Vec2 shuttle = match.preGetBirdiePos(lookAhead);
    stroke.quality = BallQuality::Plain;
    stroke.zone = isOnOwnHalf(shuttle) ? findZone(shuttle) : NoZone;
    if (stroke.zone == NoZone) {
        // Humans may press the button some frames early; the AI presses it in the right one.
        if (side == LeftSide && lookAhead != maxLookAhead) return caculateHitAct(lookAhead + 1);
        // A miss drops the frames searched, so the swing has the shortest length again.
        stroke.frame = minLookAhead;
        return;
    }
    stroke.frame = lookAhead;
    if (side == RightSide && !perfectHitWanted) return;
    // The perfect area only upgrades a stroke that has already found a zone, and it replaces that
    // zone. On the right side this needs perfectHitWanted.
    const Rect& perfect = JsonConfig::m_hitRectConfig.hitRects[PerfectZone];
    if (rectTransform(perfect, position).contains(shuttle)) stroke.zone = PerfectZone;
}

// Zones are tried in the order of the enum, so where areas overlap the lowest value wins. Against
// a smash only smashReturnArea counts, and a hit there is reported as LowZone.
HitRectType PlayerControl::findZone(Vec2 shuttle) const {
    if (isSmashComing()) {
        return rectTransform(smashReturnArea, position).contains(shuttle) ? LowZone : NoZone;
    }
    // Newcomers stop at HighZone and therefore never get a drive from here.
    const HitRectType last = match.settings.isForNewcomer() ? HighZone : DriveZone;
    for (int zone = LowZone; zone <= last; ++zone) {
        if (rectTransform(getHitRect(HitRectType(zone)), position).contains(shuttle)) return HitRectType(zone);
    }
    return NoZone;
}

// Against a machine, opponentOf() returns the player himself, whose smashes don't come back.
bool PlayerControl::isSmashComing() const {
    const PlayerControl& opponent = match.opponentOf(*this);
    return &opponent != this && opponent.isLastHitSmash();
}

// The chance to fail grows with the number of smashes returned in a row.
void PlayerControl::returnSmash() {
    RandomCenter& random = match.random;
    // A draw below 5 fails at first, below 7 after one return and below 15 after five. A failure
    // starts the count again.
    if (random.getRandOfEvent(0, false) < 2 * smashReturnStreak + 5) {
        smashReturnStreak = 0;
        return failHit(HitFault::SmashNotReturned);
    }
    ++smashReturnStreak;
    stroke.distance = 300 + 200 * random.getRandO_1(0);
    stroke.line = l_lowHit1_hard;
}

void PlayerControl::hitExhausted(Vec2 shuttle) {
    RandomCenter& random = match.random;
    // After two safe strokes the third fails for certain. The draw stands first, so a number is
    // taken from the table even then. Smashes raise the same count, also those of a player who
    // isn't exhausted.
    if (random.getRandOfEvent(0, false) < 10 || safeStreak >= 2) {
        safeStreak = 0;
        return failHit(HitFault::Exhausted);
    }
    ++safeStreak;
    stroke.distance = 300 + 100 * random.getRandO_1(0);
    stroke.line = getNormalLineTypeWithHit(shuttle, stroke.distance, false);
}

void PlayerControl::hitFromZone(ActType type, Vec2 shuttle) {
    const bool high = shuttle.y > 315;
    const bool far = type == ActType::LongHit;
    switch (stroke.zone) {
        case LowZone:
        case HighZone: {
            // A draw below 10 asks for the harder line, which getNormalLineTypeWithHit() only
            // grants to a shuttle at a height of 315 or more.
            const bool hard = match.random.getRandOfEvent(lineEvent, false) < 10;
            stroke.distance = getNormalHitDis(type);
            stroke.line = getNormalLineTypeWithHit(shuttle, stroke.distance, hard);
            break;
        }
        case DriveZone:
            stroke.quality = BallQuality::Drive;
            stroke.distance = 400 + 100 * match.random.getRandO_1(distanceEvent);
            stroke.line = high ? l_highHit2_easy : l_lowHit2_easy;
            break;
        case PerfectZone:
            stroke.quality = BallQuality::Perfect;
            // With a share of 0.5 a long hit goes 500 + 20 = 520 and a short one 80 + 25 = 105
            // beyond the net.
            stroke.distance = (far ? 500 : 80) + (far ? 40 : 50) * match.random.getRandO_1(distanceEvent);
            stroke.line = far ? (high ? l_highHit2_easy : l_lowHit2_easy)
                              : getNormalLineTypeWithHit(shuttle, stroke.distance, true);
            break;
        // NoZone keeps the distance and line of the last stroke. They do no harm, as hitControl()
        // schedules no strike for it.
        default: break;
    }
}

// Leaves the zone alone, so the racket still meets the shuttle and sends it into the net.
void PlayerControl::failHit(HitFault fault) {
    stroke.fault = fault;
    stroke.distance = intoTheNet;
    stroke.line = faultHitNotPass;
}

// Skill widens the choice in a rally: it shortens short hits and lengthens long ones. With skill
// 30 and a share of 0.5, a short hit goes 250 - 30 - 75 = 145 and a long one 325 + 30 + 57.5 =
// 412.5. Serves don't depend on skill.
float PlayerControl::getNormalHitDis(ActType type) {
    RandomCenter& random = match.random;
    const float skill = float(record->getPropertyInt(PROPERTY_HIT));
    const bool near = type == ActType::ShortHit;
    if (match.rallyState == RallyState::Waiting) {
        const float share = random.getRandO_1(distanceEvent);
        return near ? 250 + 50 * share : 400 + 100 * share;
    }
    if (near) return 250 - skill - 150 * random.getRandO_1(0);
    return 325 + skill + 115 * random.getRandO_1(distanceEvent);
}

void PlayerControl::setHitAnimation(Vec2 shuttle) {
    using Kind = GameAnimationType;
    // Cleared for each stroke, or the slide of an earlier drive would shift the contact of this
    // one.
    driveDirection = 0;
    if (match.rallyState == RallyState::Waiting) return avatar->displayAnimation(Kind::Serve, false);

    if (stroke.quality == BallQuality::Drive) {
        driveDirection = shuttle.x >= position.x ? 1 : -1;
        // Both values are signs of x, so they are equal when the shuttle is on the net side of the
        // player, whichever half he plays on.
        const bool forward = driveDirection == side;
        if (shuttle.y > 350) {
            avatar->displayAnimation(forward ? Kind::HighDriveForward : Kind::HighDriveBack, false);
        } else {
            avatar->displayAnimation(forward ? Kind::LowDriveForward : Kind::LowDriveBack, false);
        }
        return avatar->setAniSpeed(0.5f);
    }
    avatar->displayAnimation(shuttle.y > 320 ? Kind::HighHit : Kind::LowHit, false);
}

// Animates the racket to reach the shuttle in the last frame before it turns back.
void PlayerControl::animateContact() {
    const bool serves = match.rallyState == RallyState::Waiting;
    const Vec2 shuttle = serves ? getServePositon() : match.preGetBirdiePos(stroke.frame);
    // The player has slid for one frame less than the contact frame: 7 steps for a contact in
    // frame 8. Without a drive the direction is 0 and he stays in place.
    const Vec2 feet = position + Vec2{slideStep * float(driveDirection * (stroke.frame - 1)), 0};
    avatar->meetShuttle(shuttle - feet, stroke.frame - 2);
}

// Frame acts run before the shuttle moves on, so this one strikes it at its position in `stroke.frame`.
void PlayerControl::hitControl(ActType type) {
    const bool isHit = type == ActType::ShortHit || type == ActType::LongHit;
    // The swing goes on without a strike; setNormalHitAct() still adds the step that ends it.
    if (!isHit || stroke.zone == NoZone) return match.playEffect("Hitair");
    actionSteps.pushFrameAct(stroke.frame - 1, &PlayerControl::strikeShuttle);
}

void PlayerControl::strikeShuttle() { normalHitActPreHanle(current.type); }

// The tutorial overrides this step to replace the planned distance with a fixed one.
void PlayerControl::normalHitActPreHanle(ActType type) {
    if (stroke.line == faultSkip) return match.playEffect("Hitair");  // a planned miss, however near the shuttle is
    normalHitAct(type, stroke.distance);
}

void PlayerControl::normalHitAct(ActType type, float distance) {
    // Paid at the contact, so a swing that misses doesn't cost this point.
    costEndurance(1, false);
    if (match.rallyState == RallyState::Waiting) clearServeCount();
    match.hitBirdie(*this, distance, type, stroke.line);
    lastHitWasAnySmash = stroke.line == l_lowSmash || stroke.line == l_hightSmash;
}

// ---- Smashes

void PlayerControl::checkSmashHit(Vec2 playerPos) {
    // Tests where the shuttle is now, while strokes from the ground look ahead.
    if (!checkSmashRect(match.getBirdiePosition(), playerPos)) return match.playEffect("Hitair");
    smashHitActPreHandle();
}

bool PlayerControl::checkSmashRect(Vec2 shuttle, Vec2 playerPos) const {
    return isOnOwnHalf(shuttle) && rectTransform(getHitRect(SmashZone), playerPos).contains(shuttle);
}

// Planning and striking are separate so that a subclass can replace the strike alone, as the
// tutorial does.
void PlayerControl::smashHitActPreHandle() {
    setSmashHitLineType();
    smashAct();
}

void PlayerControl::setSmashHitLineType() {
    RandomCenter& random = match.random;
    stroke.quality = BallQuality::Plain;
    stroke.fault = HitFault::None;
    // Here the count is tested first, so no number is drawn once it has reached two.
    if (isExhausted() && (safeStreak >= 2 || random.getRandOfEvent(0, false) <= 9)) {
        safeStreak = 0;
        return failHit(HitFault::Exhausted);
    }
    ++safeStreak;

    // Aim away from the opponent.
    const bool opponentNear = std::abs(match.opponentOf(*this).position.x - courtCentre()) < 250;
    // An opponent within 250 of the centre gets a long smash, 490 for a share of 0.5, and one
    // further back a short smash, 100.
    const float share = random.getRandO_1(distanceEvent);
    stroke.distance = opponentNear ? 450 + 80 * share : 50 + 100 * share;

    const bool high = match.getBirdiePosition().y >= 505;
    const bool far = stroke.distance >= 300;
    // Height 510 with distance 490 gives the high smash, only one of the two conditions the middle
    // one, and height 480 with distance 100 the low one.
    stroke.line = high && far ? l_hightSmash : high || far ? l_middleSmash : l_lowSmash;
}

// Also runs after failHit(), so a smash into the net costs endurance and is counted too.
void PlayerControl::smashAct() {
    costEndurance(1, false);
    lastHitWasAnySmash = true;
    match.hitBirdie(*this, stroke.distance, ActType::JumpSmash, stroke.line);
    ++smashCount;
}

// ---- Geometry

HitLineType PlayerControl::getNormalLineTypeWithHit(Vec2 shuttle, float distance, bool hard) {
    // Exactly 300 is near here, but far in the tests for serves and smashes. A shuttle at height
    // 300 sent 400 far takes l_highHit1_normal.
    const bool far = distance > 300;
    if (shuttle.y < 275) return far ? l_lowHit2_hard : l_lowHit1_hard;
    if (shuttle.y < 315) return far ? l_highHit1_normal : l_lowHit2_hard;
    if (shuttle.y < 375) {
        if (hard) return far ? l_highHit2_hard : l_highHit1_hard;
        return far ? l_highHit2_normal : l_highHit1_normal;
    }
    if (hard) return far ? l_highHit3_hard : l_highHit2_hard;
    return far ? l_highHit3_normal : l_highHit2_normal;
}

// The side's sign turns the comparison around for the right half. A point exactly on the centre
// line belongs to neither player.
bool PlayerControl::isOnOwnHalf(Vec2 point) const { return (courtCentre() - point.x) * float(side) > 0; }

const Rect& PlayerControl::getHitRect(HitRectType zone) const {
    const HitRectConfig& config = JsonConfig::m_hitRectConfig;
    if (side == RightSide) return config.hitRectsAI[zone];
    return match.settings.leagueLevel <= 1 ? config.hitRectsNewPlayer[zone] : config.hitRects[zone];
}

// The height of the area is measured from the ground, even in a jump.
Rect PlayerControl::rectTransform(const Rect& area, Vec2 at) const {
    // Areas are described for a player who faces right, and mirrored for the other. One from 20 to
    // 100 covers 520 to 600 for a left player at 500, and 400 to 480 for a right one.
    const float left = side == LeftSide ? at.x + area.left() : at.x - area.right();
    return {{left, area.bottom() + playerGround}, area.size};
}

// Needs stroke.distance to be set, as a short serve is struck higher than a long one.
Vec2 PlayerControl::getServePositon() const {
    return {position.x + 70 * float(side), stroke.distance < 300 ? 320.0f : 275.0f};
}
