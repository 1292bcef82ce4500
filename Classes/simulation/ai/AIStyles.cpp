/*
 * Decides how each playing style returns the shuttle and where it waits afterwards. chooseShot()
 * is typically a chain of early returns whose order sets the priority: a deliberate miss, then a
 * smash, then an ordinary line picked by a roll. Its result is only a wish, since AIControl
 * replaces a line that can't be played in time with an easier one. places() lists upper limits of
 * rolls, so the gap between two neighbours is the chance of the later one, out of 30.
 */
#include "simulation/ai/AIStyles.h"

#include <algorithm>

#include "simulation/ai/AIControl.h"
#include "simulation/control/Match.h"

namespace {

// The player's lead, in points, from which the AI plays harder.
constexpr int clearLead = 3;

// The flag moves the strike to arm's length. If that can't be reached, getFixedLine() drops the
// flag and tries l_lowHit2_normal.
AIShot drive(float fallPos) { return {.line = l_lowHit2_easy, .fallPos = fallPos, .drive = true}; }

AIShot perfect(float fallPos) {
    // getPefectHitFallPosX() gives 50 to 100 or 520 to 540, so its short shots take the hard line
    // and its long ones the easy line.
    return {.line = fallPos < 300 ? l_highHit2_hard : l_highHit2_easy, .fallPos = fallPos, .perfect = true};
}

}  // namespace

// ---- Easy

AIShot AIStrategyEasy::chooseShot(const AIShot&) const {
    // The distance still matters for a miss: from 250 on, checkBall() swings with a LongHit.
    if (shouldMiss(data.missHitRate)) return {faultSkip, 550};
    // A power smash skips shouldSmash(), and with it the maximum number of smashes. The 0 rules
    // out a smash by chance on the first hit, though not one that mustSmash() demands.
    if (computer.isPowerHitSmash() || shouldSmash({0, 1, 5, 7})) return {l_hightSmash, getEasyHitFallPosX()};
    // Of 30 rolls, 6 give a drive, 9 the hard line and 15 the normal one.
    const int number = roll();
    if (number <= 5) return drive(randomBetween(450, 530));
    return {number <= 14 ? l_highHit2_hard : l_highHit2_normal, getEasyHitFallPosX()};
}

std::span<const AIStrategy::Place> AIStrategyEasy::places() const {
    // Rolls 0 to 9 stay put, 10 to 17 wait at 200 to 300 from the net, 18 to 23 at 80 to 130, and
    // 24 to 29 at 450 to 500.
    static constexpr Place list[] = {{9, 0, 1, true}, {17, 200, 100}, {23, 80, 50}, {29, 450, 50}};
    return list;
}

// ---- Normal

AIShot AIStrategyNormal::chooseShot(const AIShot&) const {
    if (shouldMiss(data.missHitRate)) return {faultSkip, 550};
    if (computer.isPowerHitSmash() || shouldSmash({2, 4, 8, 10})) return {l_hightSmash, getNormalHitFallPosX()};
    // Of 30 rolls, 3 give a perfect hit, 4 a drive, 3 l_highHit2_normal and the other 20
    // l_highHit3_hard.
    const int number = roll();
    if (number <= 2) return perfect(getPefectHitFallPosX());
    if (number <= 6) return drive(randomBetween(450, 530));
    if (number <= 9) return {l_highHit2_normal, getNormalHitFallPosX()};
    return {l_highHit3_hard, randomBetween(200, 500)};
}

std::span<const AIStrategy::Place> AIStrategyNormal::places() const {
    static constexpr Place list[] = {{4, 0, 1, true}, {19, 200, 100}, {24, 80, 50}, {29, 450, 50}};
    return list;
}

// ---- Original

AIShot AIStrategyOriginal::chooseShot(const AIShot&) const {
    if (shouldMiss(data.missHitRate)) return {faultSkip, 650};
    if (computer.isPowerHitSmash() || shouldSmash({3, 5, 8, 12})) return {l_hightSmash, getDifficultHitFallPosX()};
    // Perfect hits take 5 of 30 rolls here, drives 3, l_highHit2_normal 4 and l_highHit3_hard 18.
    const int number = roll();
    if (number <= 4) return perfect(getPefectHitFallPosX());
    if (number <= 7) return drive(randomBetween(450, 530));
    if (number <= 11) return {l_highHit2_normal, getDifficultHitFallPosX()};
    return {l_highHit3_hard, randomBetween(200, 500)};
}

std::span<const AIStrategy::Place> AIStrategyOriginal::places() const {
    static constexpr Place list[] = {{2, 0, 1, true}, {21, 200, 100}, {25, 80, 50}, {29, 450, 50}};
    return list;
}

// ---- Endurance

AIShot AIStrategyEndurance::chooseShot(const AIShot&) const {
    // Drawn once because it decides twice: below 10 it allows the smash, and its parity picks the
    // low or the jump smash.
    const int smashRoll = roll();
    if (computer.hitsInRally == 0 && roll() <= 9) return {l_lowHit1_hard, getNormalHitFallPosX()};
    // Allows one planned smash per rally, after three hits at the earliest. This also limits the
    // smashes that mustSmash() asks for.
    const bool ready = computer.hitsInRally >= 3 && computer.plan.smashesThisRally == 0 && maySmash();
    if (ready && (smashRoll < 10 || mustSmash(4))) {
        return {smashRoll % 2 == 0 ? l_lowSmash : l_hightSmash, getNormalHitFallPosX()};
    }
    return {roll() < 5 ? l_highHit2_normal : l_highHit1_hard, getDifficultHitFallPosX()};
}

std::span<const AIStrategy::Place> AIStrategyEndurance::places() const {
    static constexpr Place list[] = {{4, 0, 50, true}, {19, 250, 100}, {24, 100, 150}, {29, 300, 150}};
    return list;
}

// ---- First game

AIShot AIStrategyFirstGame::chooseShot(const AIShot&) const {
    const float distance = opponentDistanceFromNet();
    const float overHead = std::min(distance + 100 + 50 * randomFraction(), 550.0f);
    // Within 100 of the opponent on either side, but not nearer to the net than 150: an opponent
    // at 80 gets a shot at 150 to 180.
    const float nearby = std::clamp(distance + 100 * randomSigned(), 150.0f, 500.0f);
    if (shouldMiss(data.missHitRate)) return {faultSkip, 600};

    const AIStrategyManager& chance = match.strategies;
    const bool ready = computer.hitsInRally >= 3 && maySmash();
    if (ready && chance.getRandOfSmash() <= 9 && pointsBehind() >= clearLead) {
        return {l_hightSmash, getDifficultHitFallPosX()};
    }
    const int number = chance.getRandOfNetHit();
    // Rolls 0 to 9 play the normal line over the head, 10 to 19 the easy line over the head, and
    // 20 to 29 the easy line near the opponent.
    return {number < 10 ? l_lowHit2_normal : l_lowHit2_easy, number > 19 ? nearby : overHead};
}

std::span<const AIStrategy::Place> AIStrategyFirstGame::places() const {
    static constexpr Place list[] = {{3, 250, 100}, {12, 0, 50, true}, {22, 100, 150}, {29, 300, 150}};
    return list;
}

// ---- Grade

AIShot AIStrategyGrade::chooseShot(const AIShot& last) const {
    const float nearby = std::clamp(opponentDistanceFromNet() + 150 * randomSigned(), 150.0f, 500.0f);
    if (computer.hitsInRally == 0) return {l_highHit1_normal, nearby};
    // The risk grows with the rally: a rate of 5 after 6 hits gives 11 chances in 30.
    if (shouldMiss(data.missHitRate + computer.hitsInRally)) return {faultSkip, 650};
    if (pointsBehind() >= clearLead) {
        const bool smash = computer.hitsInRally >= 2 && computer.smashCount == 0;
        // Repeats the distance of the last planned shot, whichever line is chosen.
        return {smash ? l_hightSmash : l_lowHit1_hard, last.fallPos};
    }
    // A level score counts as not leading, so it gets the harder line and the shorter drops, at
    // 150 to 200 instead of 230 to 280.
    const bool leads = pointsBehind() < 0;
    const HitLineType line = leads ? l_highHit1_normal : l_lowHit1_hard;
    if (opponentDistanceFromNet() < 250) return {line, 450 + 100 * randomFraction()};
    return {line, (leads ? 280 : 200) - 50 * randomFraction()};
}

std::span<const AIStrategy::Place> AIStrategyGrade::places() const {
    static constexpr Place list[] = {{3, 250, 100}, {12, 0, 50, true}, {22, 100, 150}, {29, 300, 150}};
    return list;
}

// ---- Short and long

AIShot AIStrategyShortLong::chooseShot(const AIShot&) const {
    const float fallPos = awayFromOpponent();
    if (shouldMiss(data.missHitRate + computer.hitsInRally)) return {faultSkip, 650};
    if (shouldSmash({1, 3, 7, 9}, 5)) return {l_hightSmash, getNormalHitFallPosX()};
    if (opponentDistanceFromNet() > 250) {
        const bool low = match.strategies.getRandOfNetHit() < 20;
        return {low ? l_lowHit1_hard : l_highHit2_normal, fallPos};
    }
    return {roll() < 20 - precision() / 5 ? l_highHit2_normal : l_highHit2_hard, fallPos};
}

float AIStrategyShortLong::awayFromOpponent() const {
    const float distance = opponentDistanceFromNet();
    // Speeds are per frame, so this is how far the opponent gets towards the net in 29 to 34
    // frames; `reachBack` is the same for the way back, in 43 to 53.
    const float reach = opponent().getSpeedR() * (29 + 5 * randomFraction());
    const float reachBack = opponent().getSpeedL() * (43 + 10 * randomFraction());
    const bool reachesNeither = distance > reach && distance < backLine - reachBack;
    // An opponent who can reach neither end gets a short shot in 5 of 30 cases. Otherwise the end
    // farther from him is taken, with 300 as the dividing line.
    const bool isShort = reachesNeither ? roll() < 5 : distance > 300;
    // With a reach of 232, an opponent at 320 gets a short shot at 88; 70 is the least.
    return isShort ? std::max(distance - reach, 70.0f) : randomBetween(backLine - 50, backLine);
}

// Alternates between the front and the back of the court.
float AIStrategyShortLong::getNextMoveTarget() const {
    const float here = computer.getPosition().x;
    const float step = randomBetween(100, 250);
    // From 280 behind the net it moves back to 380 to 530, from 320 forward to 70 to 220.
    // setMoveTarget() keeps the result within the court's bounds.
    return here < courtCentre() + 300 ? here + step : here - step;
}

// ---- Smash

AIShot AIStrategySmash::chooseShot(const AIShot&) const {
    if (shouldMiss(data.missHitRate + computer.hitsInRally)) return {faultSkip, 650};
    // A fourth hit after two planned smashes still has 16 - 6 = 10 chances in 30.
    if (shouldSmash({4, 10, 13, 16}, 3)) return {l_hightSmash, getSmashHitFallPosX()};
    return {roll() < 15 ? l_highHit2_hard : l_highHit1_normal, getDifficultHitFallPosX()};
}

std::span<const AIStrategy::Place> AIStrategySmash::places() const {
    static constexpr Place list[] = {{9, 250, 100}, {25, 100, 150}, {29, 300, 150}};
    return list;
}

// ---- Pvp

AIShot AIStrategyPvp::chooseShot(const AIShot&) const {
    // Presses the button while the shot is being chosen, before the reaction time that
    // AIHitLogicStart() adds for the planned hit.
    computer.pushNextAction(ActType::JumpSmash);
    return {l_lowHit1_hard, 300};
}

std::span<const AIStrategy::Place> AIStrategyPvp::places() const {
    static constexpr Place list[] = {{29, 50, 1}};
    return list;
}
