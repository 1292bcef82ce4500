#include "simulation/ai/AIControl.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "simulation/ai/AIStrategyManager.h"
#include "simulation/control/FrameActCenter.h"
#include "simulation/control/Match.h"
#include "simulation/control/RandomCenter.h"

namespace {

// From the net. Whoever stands nearer when a rally starts is put somewhere else, which looks like a jump.
constexpr float nearestStart = 260;
constexpr float shortShot = 250;

}  // namespace

AIControl::AIControl(CharacterData* record, Match& match)
    : PlayerControl(RightSide, record, match), strategy(AIStrategyManager::createStrategy(*this)) {
    isComputer = true;
    AIStrategyManager::getInstance().setControl(this);
}

void AIControl::update() {
    PlayerControl::update();
    walk();
    checkBall();
}

// ---- Walking

void AIControl::setMoveTarget(float x) { moveTarget = std::clamp(x, getBounds(LeftSide), getBounds(RightSide)); }

void AIControl::setMoveTargetAndHitWithCallBack(float x, std::function<void()> callback) {
    arriveCallback = std::move(callback);
    setMoveTarget(x);
}

void AIControl::walk() {
    if (!moveTarget) return;
    const float way = *moveTarget - getPosition().x;
    if (way > 0 ? way < getSpeedR() : -way < getSpeedL()) return arrive();

    const int direction = way > 0 ? 1 : -1;
    if (direction == moveDirection && current.type != ActType::Stop) return;
    moveDirection = direction;
    pushNextAction(ActType(direction));
}

void AIControl::arrive() {
    setPosition({*moveTarget, getPosition().y});
    moveTarget.reset();
    if (std::exchange(moveDirection, 0) != 0) pushNextAction(ActType::Stop);
    if (const auto callback = std::exchange(arriveCallback, {})) callback();
}

// ---- The serve

void AIControl::startNewRound(StandSide server) {
    PlayerControl::startNewRound(server);
    strategy->newRoundStart();
    moveTarget.reset();
    servePending = server == side;
    if (!servePending) return;

    // Whatever keeps it from its place, the computer serves in the end. A short rally may leave the last reminder.
    FrameActCenter::In().removeActFrom(avatar, "insureAIServeOnce");
    after(300, "insureAIServeOnce", [this] { checkAIServed(); });

    RandomCenter& random = RandomCenter::In();
    const bool isNear = random.getRandOfEvent(0, true) > 69;
    const float place = isNear ? nearestStart : 300 + 150 * random.getRandO_1(0);
    setMoveTargetAndHitWithCallBack(courtCentre() + place, [this] { AIMoveThanServe(); });
}

void AIControl::AIMoveThanServe() {
    if (std::exchange(servePending, false)) after(60, "AIServe", [this] { serve(); });
}

void AIControl::checkAIServed() {
    if (std::exchange(servePending, false)) serve();
}

// ---- Rallies

void AIControl::afterHit(PlayerControl& hitter, float landingX) {
    PlayerControl::afterHit(hitter, landingX);
    if (&hitter == this) return setMoveTarget(strategy->getNextMoveTarget());
    incomingLandingX = landingX;
    giveUpShot = landingX > courtCentre() + BackLine && RandomCenter::In().getRandOfEvent(0, true) <= 49;
}

void AIControl::afterSocred(StandSide winner) {
    PlayerControl::afterSocred(winner);
    hitPending = false;
    setMoveTarget(courtCentre() + nearestStart + float(std::rand() % 150));
}

void AIControl::checkBall() {
    if (!hitPending || match.getTraceIndex() != plannedHit.hitFrame) return;
    hitPending = false;
    if (plannedHit.isJumpSmash) return smash();
    pushNextAction(shot.fallPos < shortShot ? ActType::ShortHit : ActType::LongHit);
}

// The plan knows better than luck, as long as the computer has the strength for it.
void AIControl::setNormalHitLineType(ActType type) {
    PlayerControl::setNormalHitLineType(type);
    if (isServing() || getEnduranceState() != EnduranceState::Fresh) return;
    stroke.line = shot.line;
    stroke.distance = shot.fallPos;
    stroke.fault = HitFault::None;
}

void AIControl::autoHitPausedBirdie(Vec2 shuttle) {
    const bool isHigh = shuttle.y > rectTransform(getHitRect(SmashZone), getPosition()).bottom();
    setMoveTargetAndHitWithCallBack(shuttle.x, [this, isHigh] { isHigh ? smash() : serve(); });
}

float AIControl::smashRatio() const {
    const PlayerControl& player = *match.getPlayer();
    return player.jumpSmashes > 0 ? float(player.smashes) / float(player.jumpSmashes) : 0;
}

// ---- Actions that came too early

bool AIControl::setAction(ActControl action) {
    const bool accepted = PlayerControl::setAction(action);
    if (!accepted) pendingActions.push_back(action.type);
    return accepted;
}

void AIControl::actionOverHandle() {
    PlayerControl::actionOverHandle();
    tryFailedAct();
}

void AIControl::tryFailedAct() {
    for (const ActType type : std::exchange(pendingActions, {})) pushNextAction(type);
}
