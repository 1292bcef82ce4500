/*
 * Turns a player's actions into movement, jumps, endurance and skills. setAction() accepts or
 * refuses an action by its priority, and act() starts it; later parts of it wait in actionSteps,
 * which runFrameActs() runs each frame. update() then moves the logical position first and the
 * drawn figure after it. The two can differ: placeAt() moves the position at once, and
 * figureOffset holds the gap that the figure still has to run. Most actions end in
 * actionOverHandle(), which returns the player to standing and queues the direction held last.
 */
#include "simulation/control/PlayerControl.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "economy/equip/DressUp.h"
#include "kit/KeyValueStore.h"
#include "simulation/control/Match.h"

namespace {

constexpr float figureScale = 0.6f;
// The crouch comes before the jump, while jumpTop is an index into the `jump` path, counted from
// takeoff.
constexpr int crouch = 5, jumpTop = 16;  // frames
constexpr float minFigureSpeed = 7;      // pixels a frame
constexpr float tiredBelow = 10, exhaustedBelow = 1;

// Minimum and maximum distance of a player from the net.
struct Reach {
    float near, far;
};
// The near values keep players off the net: 90 pixels in a rally, 255 while a serve is awaited.
constexpr Reach rallyReach = {90, halfCourt - 20};
constexpr Reach serveReach = {255, halfCourt - 64};

}  // namespace

PlayerControl::PlayerControl(StandSide side, CharacterData* record, Match& match)
    : side(side),
      record(record),
      avatar(PlayerAnimate::create()),
      stateBar(record),
      match(match),
      distanceEvent(match.random.addEvent(side == LeftSide ? 10 : 50)),
      lineEvent(match.random.addEvent(side == LeftSide ? 13 : 2)) {
    // The sign of the side mirrors the figure of the right player, so both face the net.
    if (Skeleton* skeleton = avatar->getSkeleton()) skeleton->setScale(figureScale * float(side), figureScale);
    avatar->displayAnimation(GameAnimationType::Stand, true);
    applyOutfit();
    avatar->showRacket(getRacketLook());
    endurance = maxEndurance = float(record->getPropertyInt(PROPERTY_ENDURANCE));
}

// ---- Actions

void PlayerControl::pushNextAction(ActType type) { match.acts.pushAct(type, side); }

// Clearing the steps keeps a contact or an ending of the old action from firing during the new
// one. So schedule the steps of an action after this call, not before. plannedSteps survive it.
void PlayerControl::beginAction(ActControl action) {
    current = action;
    actionSteps.clear();
}

void PlayerControl::runFrameActs() {
    // Steps may change this list while it runs: actionOverHandle() is itself such a step and
    // clears it through beginAction().
    actionSteps.run(*this);
    plannedSteps.run(*this);
}

bool PlayerControl::setAction(ActControl action) {
    // The figure is still running to its place before the serve. The stroke is kept, and
    // moveFigure() carries it out on arrival.
    if (action.isHit() && figureOffset.x != 0 && match.rallyState == RallyState::Waiting) {
        pendingStroke = action.type;
        return true;
    }
    // A landing can be cut short by anything but Stop. Otherwise a busy player only accepts an
    // action of higher priority than the current one.
    const bool accepted =
        current.type == ActType::Land ? action.type != ActType::Stop : !isBusy() || action.priority > current.priority;
    if (accepted) act(action);
    // Recorded even if the move was refused, so a direction pressed during a stroke takes effect
    // after it. It comes after act(), which compares the new direction with the old one.
    if (action.isMove()) latestMove = action;
    return accepted;
}

void PlayerControl::act(ActControl action) {
    if (side == LeftSide && isExhausted()) match.warning();
    // Ends the landing first, which also cancels its scheduled actionOverHandle(), so that it
    // can't interrupt the new action.
    if (current.type == ActType::Land) {
        avatar->displayAnimation(GameAnimationType::Stand, true);
        beginAction(ActType::Stop);
    }

    switch (action.type) {
        case ActType::MoveLeft:
        case ActType::MoveRight:
            // The footstep sounds only on a change of direction, not when the same move is set
            // again.
            if (latestMove.type != action.type) {
                match.playEffect(action.type == ActType::MoveLeft ? "footstepL" : "footstepR");
            }
            beginAction(action);
            break;
        case ActType::Stop: stand(); break;
        case ActType::ShortHit:
        case ActType::LongHit: setNormalHitAct(action); break;
        case ActType::JumpSmash: setSmashAct(); break;
        case ActType::Land: beginAction(action); break;
        case ActType::UseSkill: useSkill(); break;
        case ActType::ShowOff: pose(action, GameAnimationType::ShowOff, 120); break;
        case ActType::ShowWin: pose(action, GameAnimationType::ShowWin, 150); break;
        case ActType::ShowLose: pose(action, GameAnimationType::ShowLose, 150); break;
        // A drink restores 30 endurance without beginAction(), so the current action and its steps
        // go on.
        case ActType::Drink: costEndurance(-30, false); break;
        default: break;
    }
}

void PlayerControl::actionOverHandle() {
    // Has to come first: setAction() below overwrites latestMove with Stop, and the held direction
    // would be lost. beginAction() makes the player idle, so that the Stop is accepted.
    pushNextAction(latestMove.type);
    beginAction(ActType::Stop);
    setAction(current);
    avatar->setAniSpeed(1);
}

void PlayerControl::stand() {
    beginAction(ActType::Stop);
    if (hasServeStance()) {
        // Distance still to go to the service line. At 300 pixels from the net it is 45, so the
        // player already stands as if at the line; at 310 it is 55, and he doesn't.
        const float toLine = (courtCentre() - position.x) * float(side) - serveReach.near;
        avatar->displayAnimation(toLine <= 50 ? GameAnimationType::ServerStandAtLine : GameAnimationType::ServerStand,
                                 true);
    } else {
        avatar->displayAnimation(isExhausted() ? GameAnimationType::StandTired : GameAnimationType::Stand, true);
    }
}

void PlayerControl::pose(ActControl action, GameAnimationType type, int frames) {
    beginAction(action);
    avatar->displayAnimation(type, false);
    actionSteps.pushFrameAct(frames, &PlayerControl::actionOverHandle);
}

// ---- Place

void PlayerControl::update() {
    enduranceEnergyUpdate();
    // The position moves before the figure, so that moveFigure() draws the figure relative to this
    // frame's position.
    updateNetPostion();
    moveFigure();
}

// After placeAt() the figure runs to the new position instead of jumping there.
void PlayerControl::moveFigure() {
    using Kind = GameAnimationType;
    // `offset` is the way that the figure still has to run. The minimum step lets it arrive even
    // if the player is exhausted and walks 2 pixels a frame. At 7 pixels, a gap of 100 takes 15
    // frames.
    const float offset = -figureOffset.x, step = std::max(getSpeedL(), minFigureSpeed);
    const bool arrives = std::abs(offset) <= step;
    // During a stroke or jump the gap shrinks by 15 % a frame instead, without a running animation
    // that would replace that of the action.
    const float remaining = isBusy() ? 0.85f * offset : offset - std::copysign(step, offset);
    figureOffset = {arrives ? 0 : -remaining, 0.85f * figureOffset.y};
    avatar->setPosition(position + figureOffset);

    if (offset == 0 || isBusy()) return;
    // The exchange empties pendingStroke, so it is struck once at most. figureOffset.x is already
    // 0 here, so setAction() doesn't postpone it again. If the rally no longer waits for a serve,
    // the stroke is dropped.
    const ActType strike = arrives ? std::exchange(pendingStroke, ActType::Nothing) : ActType::Nothing;
    if (strike != ActType::Nothing && match.rallyState == RallyState::Waiting) {
        setAction(strike);
        return;
    }
    if (arrives && current.type == ActType::Stop) return stand();
    avatar->displayAnimation(offset * float(side) > 0 ? Kind::RunForward : Kind::RunBack, true);
}

void PlayerControl::updateNetPostion() {
    switch (current.type) {
        case ActType::MoveLeft:
        // The value of the action doubles as the direction: negative for left, positive for right.
        case ActType::MoveRight: return walk(int(current.type));
        case ActType::ShortHit:
        case ActType::LongHit: return slide();
        case ActType::JumpSmash: return followJump();
        case ActType::ShowOff:
        // Puts the player on the ground, so that a pose begun in a jump doesn't leave him in the
        // air.
        case ActType::ShowWin: return setPosition({position.x, playerGround});
        default: return;
    }
}

void PlayerControl::setPosition(Vec2 at) {
    position = at;
    avatar->setPosition(at + figureOffset);
}

float PlayerControl::getBounds(StandSide end) const {
    // Both players keep to the serve's limits while the rally waits, the receiver too. Without an
    // opponent there is no serve, so the wider rally limits hold throughout.
    const bool serving = match.hasOpponent() && match.rallyState == RallyState::Waiting;
    const Reach& reach = serving ? serveReach : rallyReach;
    // For the left player, the left end is his far limit and the right end his near one; for the
    // right player it is the other way round.
    return courtCentre() - float(side) * (end == side ? reach.far : reach.near);
}

float PlayerControl::getSpeedL() const {
    const float speed = record->getPropertyFloat(PROPERTY_SPEED) * (1 + speedBonus);
    // The skill is checked first, so it doubles the speed even of an exhausted player.
    if (isPlayerSpeedUp()) return 2 * speed;
    return isExhausted() ? 2 : speed;
}

void PlayerControl::walk(int direction) {
    using Kind = GameAnimationType;
    const float x = direction > 0 ? std::min(position.x + getSpeedR(), getBounds(RightSide))
                                  : std::max(position.x - getSpeedL(), getBounds(LeftSide));
    setPosition({x, position.y});
    if (figureOffset.x != 0) return;  // moveFigure() animates the figure

    const bool forward = direction == side;
    if (hasServeStance()) {
        // The exact comparison works because getBounds() computes the limit with the same
        // expression, and std::min or std::max returns it unchanged. Keep the two in step.
        const bool atLine = forward && x == courtCentre() - float(side) * serveReach.near;
        avatar->displayAnimation(atLine    ? Kind::ServerStandAtLine
                                 : forward ? Kind::ServerForward
                                           : Kind::ServerBack,
                                 true);
    } else if (isExhausted()) {
        avatar->displayAnimation(forward ? Kind::RunForwardTired : Kind::RunBackTired, true);
    } else {
        avatar->displayAnimation(forward ? Kind::RunForward : Kind::RunBack, true);
    }
}

void PlayerControl::slide() {
    // Only a stroke with a drive direction slides, by 2 pixels a frame and never past the limits.
    if (driveDirection == 0) return;
    const float x = position.x + slideStep * float(driveDirection);
    setPosition({std::clamp(x, getBounds(LeftSide), getBounds(RightSide)), position.y});
}

// ---- The jump of a smash

void PlayerControl::setSmashAct() {
    // Has to precede preGetFutruePostion(), which schedules the takeoff in the list that this
    // clears.
    beginAction(ActType::JumpSmash);
    avatar->displayAnimation(GameAnimationType::Smash, false);
    preGetFutruePostion();
}

// Precomputes the jump. If the shuttle will be within reach at the top, the racket is animated to meet it.
void PlayerControl::preGetFutruePostion() {
    const bool receives = match.getHitter() == this && match.rallyState == RallyState::InPlay;
    if (side == LeftSide && receives && match.getBirdiePosition().x < courtCentre() + 100) ++smashAttempts;

    const int direction = int(latestMove.type);
    // A held direction carries the jump sideways at 70 % of the walking speed.
    const float step = 0.7f * float(direction) * (direction < 0 ? getSpeedL() : getSpeedR());
    float rise = 11.5f;
    jump.clear();
    jumpFrame = -1;
    Vec2 at = position;
    // The first point is computed before the test, as a player on the ground would end the loop at
    // once. From the ground, the path has 37 points, and the last is clamped to the ground.
    do {
        at.x += step;
        at.x = step > 0 ? std::min(at.x, getBounds(RightSide)) : std::max(at.x, getBounds(LeftSide));
        at.y += rise;
        rise -= 0.65f;
        jump.push_back({at.x, std::max(at.y, playerGround)});
    } while (at.y > playerGround);
    // Until this step sets jumpFrame to 0, its -1 keeps followJump() from moving the player.
    actionSteps.pushFrameAct(crouch, &PlayerControl::startSmashJump);

    // Needs a path of more than 16 points. From the ground, this one is about 107 pixels up, just
    // before the highest. A change to the rise or its decrease has to keep both true.
    const Vec2 top = jump[jumpTop];
    // 5 + 16 + 2 = 23, which reads the point 22 after the current one, since preGetBirdiePos()
    // counts the current point as 1.
    const Vec2 shuttle = match.preGetBirdiePos(crouch + jumpTop + 2);
    // This only aims the animation. Whether the smash hits is decided by checkSmashHit() at the
    // top.
    if (receives && checkSmashRect(shuttle, top)) avatar->meetShuttle(shuttle - top, crouch + jumpTop);
}

void PlayerControl::startSmashJump() {
    avatar->setAniSpeed(1);
    jumpFrame = 0;
}

void PlayerControl::followJump() {
    if (jumpFrame < 0 || jumpFrame >= int(jump.size())) return;
    const int frame = jumpFrame++;
    setPosition(jump[frame]);
    if (frame == jumpTop) checkSmashHit(position);
    if (jumpFrame < int(jump.size())) return;

    // Starts the landing and clears the old steps, so the delay below has to be scheduled after
    // it.
    setAction(ActType::Land);
    const bool standsStill = latestMove.type == ActType::Stop;
    // A left player who holds no direction needs 20 frames to recover, unless another action cuts
    // in. Everyone else is free at once.
    if (side == LeftSide && standsStill) return actionSteps.pushFrameAct(20, &PlayerControl::actionOverHandle);
    actionOverHandle();
}

// ---- Rallies and the serve

void PlayerControl::startNewRound(StandSide server) {
    if (match.playerPoints + match.opponentPoints == 0) {
        if (side == LeftSide) match.playEffect("levelup2");
        // A negative cost of the whole maximum fills the endurance at the start of a set.
        costEndurance(-maxEndurance, false);
    }
    const bool serves = server == side;
    // Relies on rallyState being Waiting already, as roundStartInit() sets it, so that the limits
    // of the serve apply. A player exactly on a limit counts as out of place and gets a new one.
    const bool inPlace = position.x > getBounds(LeftSide) && position.x < getBounds(RightSide);
    placeAt(inPlace ? position.x : courtCentre() - float(side) * chooseStartDistance(serves));
    if (serves && !match.settings.lesson) serveCountStart();
    hitsInRally = 0;
    lastHitWasAnySmash = false;
    safeStreak = smashReturnStreak = 0;
}

void PlayerControl::placeAt(float x) {
    // This queues the held direction, and the Stop below goes in behind it, so the player ends up
    // standing.
    if (isBusy()) actionOverHandle();  // ends a jump, too
    pushNextAction(ActType::Stop);
    pendingStroke = ActType::Nothing;
    // Read before setPosition(), which moves the avatar. With the figure at 200 and a new x of
    // 300, the offset becomes -100, and the figure runs 100 pixels to the right.
    const Vec2 figurePosition = avatar->getPosition();
    setPosition({x, playerGround});
    figureOffset = figurePosition - position;
}

// Random distance from the net at which a player starts the rally.
float PlayerControl::chooseStartDistance(bool serves) {
    RandomCenter& random = match.random;
    if (!serves) return 250 + 180 * random.getRandO_1(0);
    if (random.getRandOfEvent(0, true) > 69) return 250;
    return 300 + 150 * random.getRandO_1(0);
}

// Only a match on the screen has a countdown.
void PlayerControl::serveCountStart() {
    if (!avatar->isRunning()) return;
    if (!serveHint) {
        serveHint = ServeHint::create();
        serveHint->setPosition({0, 200});
        avatar->addChild(serveHint);
    }
    // The callback checks that the player still exists. When the time is up, he serves with a long
    // hit, on the right side too, where the countdown runs unseen.
    serveHint->start([control = weak(this)] {
        if (control) control->forceServe();
    });
    serveHint->setVisible(side == LeftSide);  // the hint is for the human player
}

void PlayerControl::clearServeCount() {
    if (serveHint) serveHint->clear();
}

bool PlayerControl::isServing() const { return match.rallyState == RallyState::Waiting && match.getHitter() == this; }

bool PlayerControl::hasServeStance() const { return isServing() && match.hasOpponent(); }

void PlayerControl::afterHit(PlayerControl& hitter, float) {
    if (&hitter == this) ++hitsInRally;
}

// ---- Endurance

EnduranceState PlayerControl::getEnduranceState() const {
    if (endurance < exhaustedBelow) return EnduranceState::Exhausted;
    return endurance < tiredBelow ? EnduranceState::Tired : EnduranceState::Fresh;
}

void PlayerControl::enduranceEnergyUpdate() { stateBar.ajustEnduranceBar(getEnduranceState()); }

bool PlayerControl::costEndurance(float amount, bool withBombs) {
    if (!match.hasOpponent()) return true;
    PlayerControl& opponent = match.opponentOf(*this);
    // Only real costs are doubled, not restored endurance. Each one takes 40 from the opponent's
    // gauge, which doesn't refill while the skill is active, so a full gauge lasts for three: 60,
    // 20, then the end.
    if (amount > 0 && opponent.isEnermyCostMoreEndurance()) {
        opponent.addSkillProgress(-40);
        amount *= 2;
    }

    // Compared before the subtraction: a cost that is too high still takes what is left and
    // returns false.
    const bool enough = endurance >= amount;
    endurance = std::min(std::max(endurance - amount, 0.0f), maxEndurance);
    stateBar.setEnduranceBar(endurance / std::max(maxEndurance, 1.0f), withBombs);
    if (endurance >= tiredBelow && avatar->getCurrentType() == GameAnimationType::StandTired) {
        avatar->displayAnimation(GameAnimationType::Stand, true);
    }

    if (side == LeftSide) showTipsOnce();
    // The right player drinks by himself as soon as he is tired.
    if (side == RightSide && endurance < tiredBelow) pushNextAction(ActType::Drink);
    return enough;
}

void PlayerControl::showTipsOnce() {
    constexpr const char *enduranceTips = "tiredTrainShowed", *drinkTips = "propTeach";
    const EnduranceState state = getEnduranceState();
    if (state == EnduranceState::Tired && !KeyValueStore::getBool(enduranceTips)) {
        KeyValueStore::set(enduranceTips, true);
        match.showEnduranceTips();
    }
    if (state == EnduranceState::Exhausted && !KeyValueStore::getBool(drinkTips)) {
        // Stores the result, so the tip is tried again later if it couldn't be shown now.
        KeyValueStore::set(drinkTips, match.showPropTips());
    }
}

// ---- Skill

bool PlayerControl::couldAddSkillProgress() const {
    return activeSkill == Skill::None && !match.settings.lesson && skillGauge < 100;
}

void PlayerControl::addSkillProgress(int delta) {
    if (activeSkill != Skill::None) {
        // While a skill is active, gains are ignored and only losses count.
        skillGauge += std::min(delta, 0);
        if (skillGauge <= 0) endSkill();
        return;
    }
    if (delta < 1 || skillGauge >= 100) return;
    skillGauge = std::min(skillGauge + delta, 100);
    if (skillGauge == 100) {
        // The skill is drawn only when the gauge is full, and has to be chosen before useSkill()
        // copies it to activeSkill.
        createSkill();
        useSkill();
    }
    stateBar.setSkillProgress(skill, skillGauge);
}

void PlayerControl::createSkill() {
    const std::vector<Skill> skills = record->getSkills(match.settings.leagueLevel);
    // The remainder maps the random number to an index, so the record has to provide at least one
    // skill.
    skill = skills[size_t(match.random.getRandOfEvent(0, false)) % skills.size()];
}

void PlayerControl::useSkill() {
    match.playEffect("SkillActive");
    if (side == LeftSide && !KeyValueStore::getBool("hasTeachSkill")) match.teachSkill();
    activeSkill = skill;
    avatar->addSkillEffect(skill);
    // The flash is only for an avatar that is running in a scene; the skill itself is active by
    // now either way.
    if (!avatar->isRunning()) return;
    const auto flash = LoadEffect::create("Riruvudur/VFX/VFX/VFX_ActiveSkill_Top.csb");
    avatar->addChild(flash);
    flash->playThenDelete("start");
}

void PlayerControl::endSkill() {
    skillGauge = 0;
    activeSkill = Skill::None;
    avatar->removeRacketEffect();
    stateBar.setSkillProgress(skill, 0);
}

// ---- Rackets

bool PlayerControl::hasTrialRacket() const {
    return side == LeftSide && match.settings.trialRacket != RacketLook::Plain;
}

RacketLook PlayerControl::getRacketLook() const {
    return hasTrialRacket() ? match.settings.trialRacket : record->getRacketLook();
}

void PlayerControl::applyOutfit() {
    Skeleton* figure = avatar->getSkeleton();
    DressUp::setRole(figure, record->role);
    // The trial racket comes from the match settings, not from the record, so it is put on
    // separately.
    if (hasTrialRacket()) DressUp::setRacketFile(figure, DressUp::getEquipName(EQUIP_RACKET, int(getRacketLook())));
}
