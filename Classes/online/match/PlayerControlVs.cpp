/*
 * Simulates one player tick by tick in whole numbers. setAction() decides whether an input may
 * start an action; update() then runs the steps queued for that action and moves the player.
 * Actions end in actionOverHandle(), which resumes the held direction. Random draws go through the
 * match's RandomCenter under event ids of this player, so their number and order are part of the
 * simulation that both devices must share.
 */
#include "online/match/PlayerControlVs.h"

#include <algorithm>

#include "online/match/VsMatch.h"

namespace {

// Minimum and maximum distance of a player from the net.
struct Reach {
    int near, far;
};
constexpr Reach rallyReach = {90, 548};
constexpr Reach serveReach = {255, 468};

constexpr int exhaustedSpeed = 2, lungeStep = 4;
constexpr int tiredBelow = 10, exhaustedBelow = 5;
constexpr int drinkWorth = 30;
constexpr int skillStep = 40;

}  // namespace

PlayerControlVs::PlayerControlVs(StandSide side, const VsPlayerRecord& record, VsMatch& match)
    : side(side),
      record(record),
      match(match),
      distanceEvent(match.random.addEvent(side == LeftSide ? 10 : 50)),
      lineEvent(match.random.addEvent(side == LeftSide ? 13 : 2)),
      chanceEvent(match.random.addEvent(side == LeftSide ? 17 : 6)) {
    position = {courtNet - 350 * side, courtGround};
    endurance = record.endurance;
}

void PlayerControlVs::update() {
    // Steps run before the movement, so a player whose pose ends in this tick already walks in it.
    frameActs.run(*this);
    updateNetPostion();
}

// ---- Actions

bool PlayerControlVs::setAction(ActControl action) {
    // Drinks and emotes are accepted even while the player is busy, and leave the current action
    // running.
    if (action.type == ActType::Drink) return costEndurance(-drinkWorth), true;
    if (action.type >= ActType::FirstExpression) {
        expression = action.type;
        expressionTick = match.tick;
        return true;
    }

    // Stored before the check below, so that a direction refused now is taken up when the action
    // ends.
    if (action.isMove()) lastMove = action;
    const bool accepted =
        current.type == ActType::Land ? action.type != ActType::Stop : !isBusy() || action.priority > current.priority;
    if (!accepted) return false;
    switch (action.type) {
        case ActType::ShortHit:
        case ActType::LongHit: normalHit(action); break;
        case ActType::JumpSmash: jumpSmash(action); break;
        case ActType::ShowOff: pose(action, 120); break;
        case ActType::ShowWin:
        case ActType::ShowLose: pose(action, 150); break;
        default: beginAction(action);
    }
    return true;
}

void PlayerControlVs::beginAction(ActControl action) {
    current = action;
    currentStartTick = match.tick;
    // This can run from within a queued step, as when a pose ends, so run() has to tolerate the
    // clearing.
    frameActs.clear();
}

void PlayerControlVs::pose(ActControl action, int ticks) {
    beginAction(action);
    frameActs.pushFrameAct(ticks, &PlayerControlVs::actionOverHandle);
}

void PlayerControlVs::actionOverHandle() {
    // Skips the priority check of setAction(), which could refuse the held direction while the old
    // action is still current.
    beginAction(ActType::Stop);
    setAction(lastMove);
}

// ---- Place

bool PlayerControlVs::isServing() const {
    return match.rallyState == RallyState::Waiting && &match.getCurrentPlayer() == this;
}

PlayerControlVs::Bounds PlayerControlVs::getBounds() const {
    const Reach& reach = match.rallyState == RallyState::Waiting ? serveReach : rallyReach;
    // `side` is a sign that mirrors the court: in a rally, 1 gives courtNet - 548 to courtNet -
    // 90, and -1 gives courtNet + 90 to courtNet + 548.
    const int near = courtNet - reach.near * side, far = courtNet - reach.far * side;
    return {std::min(near, far), std::max(near, far)};
}

int PlayerControlVs::getSpeed() const {
    // Twice the normal speed, even when exhausted: a record speed of 5 gives 12 instead of 6 or 2.
    if (activeSkill == Skill::Agility) return 2 * record.speed + 2;
    return isExhausted() ? exhaustedSpeed : record.speed + 1;
}

void PlayerControlVs::updateNetPostion() {
    switch (current.type) {
        case ActType::MoveLeft:
        case ActType::MoveRight: position.x = walk(position.x, int(current.type) * getSpeed()); break;
        case ActType::ShortHit:
        case ActType::LongHit: position.x = walk(position.x, lungeStep * stroke.lungeDirection); break;
        case ActType::JumpSmash: followJump(); break;
        default: break;
    }
}

int PlayerControlVs::walk(int x, int offset) const {
    const auto [min, max] = getBounds();
    // Only the limit ahead applies, so a player outside the bounds isn't pulled in while standing
    // or walking back towards them.
    return offset > 0 ? std::min(x + offset, max) : offset < 0 ? std::max(x + offset, min) : x;
}

// ---- Rallies

// Also ends a jump.
void PlayerControlVs::startNewRound(bool serves) {
    // Refills endurance completely for a new set.
    if (match.isNewSet()) costEndurance(-record.endurance);
    actionOverHandle();
    const auto [min, max] = getBounds();
    // A player exactly on a limit counts as out of place and gets a new random position.
    const bool inPlace = position.x > min && position.x < max;
    position = {inPlace ? position.x : courtNet - side * chooseStartDistance(serves), courtGround};
    exhaustedHitCount = smashReturnCount = 0;
    lastHitWasSmash = false;
}

// Random distance from the net at which a player starts the rally.
int PlayerControlVs::chooseStartDistance(bool serves) {
    RandomCenter& random = match.random;
    // A server draws once or twice: above 69 the distance is 250, otherwise a second draw is added
    // to 300. A receiver draws once.
    if (serves && random.getRandOfEvent(chanceEvent, true) > 69) return 250;
    return (serves ? 300 : 250) + random.getRandOfEvent(chanceEvent, true);
}

// ---- Endurance

EnduranceState PlayerControlVs::getEnduranceState() const {
    if (endurance < exhaustedBelow) return EnduranceState::Exhausted;
    return endurance < tiredBelow ? EnduranceState::Tired : EnduranceState::Fresh;
}

void PlayerControlVs::costEndurance(int amount) {
    PlayerControlVs& opponent = match.getOppoPlayer(side);
    // The opponent's skill doubles costs, but not restored amounts, and pays 40 of its gauge each
    // time. From 100 it falls to 60, 20 and 0, so on its own it lasts for three costs.
    if (amount > 0 && opponent.activeSkill == Skill::Endurance) {
        opponent.addSkillProgress(-skillStep);
        amount *= 2;
    }
    endurance = std::clamp(endurance - amount, 0, record.endurance);
}

// ---- Skill

void PlayerControlVs::addSkillProgress(int amount) {
    const bool isActive = activeSkill != Skill::None;
    // An active skill's gauge can only fall, and an inactive one can only rise.
    if (isActive == (amount > 0)) return;
    skillProgress = std::clamp(skillProgress + amount, 0, 100);
    if (isActive && skillProgress == 0) activeSkill = Skill::None;
    if (!isActive && skillProgress == 100) createSkill();
}

// Chooses a random skill, which starts at once.
void PlayerControlVs::createSkill() {
    const int draw = match.random.getRandOfEvent(chanceEvent, false);
    // `skill` keeps the last choice after `activeSkill` is reset. The draw above is made even if
    // the list is empty.
    skill = activeSkill = record.skills.empty() ? Skill::Agility : record.skills[size_t(draw) % record.skills.size()];
}
