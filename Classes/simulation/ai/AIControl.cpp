/*
 * Carries out the computer opponent's plan, frame by frame. Each update() lets the base class
 * advance first, then walks towards `plan.moveTarget` and presses the hit button once the flight
 * reaches the planned trace point. All steps share `plan`: strokes, serves and finished rallies
 * fill it in, walk() and checkBall() use it up. Refused actions wait there too, until the running
 * action ends.
 */
#include "simulation/ai/AIControl.h"

#include <algorithm>
#include <utility>

#include "simulation/control/Match.h"

namespace {

// Minimum distance from the net between rallies. Nearer, startNewRound() would visibly move the computer.
constexpr float nearestStart = 260;
constexpr float shortShot = 250;
constexpr int serveDelay = 60, serveTimeout = 300;  // frames

}  // namespace

// createStrategy() already reads the record and the match through *this, so it depends on the base
// class being constructed before `strategy`.
AIControl::AIControl(CharacterData* record, Match& match)
    : PlayerControl(RightSide, record, match), strategy(AIStrategyManager::createStrategy(*this)) {
    isComputer = true;
    match.strategies.setControl(this);
}

void AIControl::update() {
    PlayerControl::update();
    walk();
    checkBall();
}

// ---- Walking

void AIControl::setMoveTarget(float x) { plan.moveTarget = std::clamp(x, getBounds(LeftSide), getBounds(RightSide)); }

void AIControl::walk() {
    if (!plan.moveTarget) return;
    const float offset = *plan.moveTarget - getPosition().x;
    // Less than one frame's walk away counts as arrived; otherwise the figure would step past the
    // target and turn back. At a speed of 6, an offset of 5 arrives and one of 6 walks on.
    if (offset > 0 ? offset < getSpeedR() : -offset < getSpeedL()) return arrive();

    const int direction = offset > 0 ? 1 : -1;
    // The button is pressed again only for a new direction, or when the figure stands still
    // although its target is ahead.
    if (direction == plan.moveDirection && current.type != ActType::Stop) return;
    plan.moveDirection = direction;
    pushNextAction(ActType(direction));
}

void AIControl::arrive() {
    setPosition({*plan.moveTarget, getPosition().y});
    plan.moveTarget.reset();
    if (std::exchange(plan.moveDirection, 0) != 0) pushNextAction(ActType::Stop);
    // Target and callback are cleared before the call, so the callback may set new ones.
    if (const auto callback = std::exchange(plan.arriveCallback, nullptr)) (this->*callback)();
}

// ---- The serve

void AIControl::startNewRound(StandSide server) {
    plan.pendingActions.clear();
    PlayerControl::startNewRound(server);
    strategy->newRoundStart();
    plan.moveTarget.reset();
    plan.servePending = server == side;
    if (!plan.servePending) return;

    // A timeout, in case the computer never reaches its place. After a short rally the last one may still be pending.
    plannedSteps.removeActFrom(&AIControl::checkAIServed);
    plannedSteps.pushFrameAct(serveTimeout, &AIControl::checkAIServed);

    RandomCenter& random = match.random;
    const bool isNear = random.getRandOfEvent(0, true) > 69;
    // Either exactly 260 from the net or between 300 and 450.
    const float place = isNear ? nearestStart : 300 + 150 * random.getRandO_1(0);
    setMoveTargetAndHitWithCallBack(courtCentre() + place, &AIControl::AIMoveThanServe);
}

void AIControl::AIMoveThanServe() {
    // Clearing the flag here keeps the timeout from serving a second time during the delay.
    if (std::exchange(plan.servePending, false)) plannedSteps.pushFrameAct(serveDelay, &AIControl::serve);
}

void AIControl::checkAIServed() {
    if (std::exchange(plan.servePending, false)) serve();
}

// ---- Rallies

void AIControl::afterHit(PlayerControl& hitter, float landingX) {
    PlayerControl::afterHit(hitter, landingX);
    if (&hitter == this) return setMoveTarget(strategy->getNextMoveTarget());
    plan.incomingLandingX = landingX;
    plan.giveUpShot = landingX > courtCentre() + backLine && match.random.getRandOfEvent(0, true) <= 49;
}

void AIControl::afterSocred(StandSide winner) {
    PlayerControl::afterSocred(winner);
    plan.hitPending = false;
    setMoveTarget(courtCentre() + nearestStart + 150 * match.strategies.getRandOfPlace());
}

void AIControl::checkBall() {
    // Compares for equality, so a frame that has already passed is not struck late.
    if (!plan.hitPending || match.getTraceIndex() != plan.hit.hitFrame) return;
    plan.hitPending = false;
    if (plan.hit.isJumpSmash) return smash();
    pushNextAction(plan.shot.fallPos < shortShot ? ActType::ShortHit : ActType::LongHit);
}

// The planned shot replaces the random one, unless the computer is tired.
void AIControl::setNormalHitLineType(ActType type) {
    PlayerControl::setNormalHitLineType(type);
    if (isServing() || getEnduranceState() != EnduranceState::Fresh) return;
    // Has to follow the base call, which sets the stroke first. A serve keeps the base's values.
    stroke.line = plan.shot.line;
    stroke.distance = plan.shot.fallPos;
    stroke.fault = HitFault::None;
}

void AIControl::autoHitPausedBirdie(Vec2 shuttle) {
    const bool isHigh = shuttle.y > rectTransform(getHitRect(SmashZone), getPosition()).bottom();
    setMoveTargetAndHitWithCallBack(shuttle.x, isHigh ? &AIControl::smash : &AIControl::serve);
}

// ---- Actions refused while the computer was busy

bool AIControl::setAction(ActControl action) {
    const bool accepted = PlayerControl::setAction(action);
    if (!accepted) plan.pendingActions.push_back(action.type);
    return accepted;
}

void AIControl::actionOverHandle() {
    PlayerControl::actionOverHandle();
    tryFailedAct();
}

void AIControl::tryFailedAct() {
    // The list is emptied first: an action refused again is appended to the new list, not to the
    // one in this loop.
    for (const ActType type : std::exchange(plan.pendingActions, {})) pushNextAction(type);
}
