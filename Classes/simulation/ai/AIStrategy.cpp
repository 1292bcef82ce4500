/*
 * Provides what the playing styles share: random draws, readings of the match, landing distances,
 * and the decisions to miss or to smash. getHitLineAndFallPos() answers a smash itself and leaves
 * other shuttles to the style's chooseShot(), which combines these helpers. The strategy keeps no
 * counters of its own; hits and smashes are counted in the computer and its plan, so they outlast
 * a change of style.
 */
#include "simulation/ai/AIStrategy.h"

#include <algorithm>
#include <cmath>

#include "simulation/ai/AIControl.h"
#include "simulation/control/Match.h"

// `data` refers into the computer's record, which therefore has to outlive the strategy.
AIStrategy::AIStrategy(AIControl& computer)
    : computer(computer), match(computer.getMatch()), data(computer.record->strategy) {}

// The return of a smash doesn't depend on the style.
AIShot AIStrategy::getHitLineAndFallPos(const AIShot& last) const {
    const PlayerControl::Stroke& incoming = opponent().stroke;
    if (!opponent().isLastHitSmash()) return chooseShot(last);
    if (incoming.quality == BallQuality::BestPoint) return {faultSkip, last.fallPos};
    // Rolls 0 to 9, a third of them, give a short return at 50 to 150; the others land at 400 to
    // 500.
    const float shortest = roll() < 10 ? 50 : 400;
    return {l_lowHit1_hard, randomBetween(shortest, shortest + 100)};
}

float AIStrategy::getNextMoveTarget() const {
    const int number = roll();
    // The result is used without a check for the end, so a style's list must be sorted by
    // `maxRoll` and finish with 29. In {4, ...}, {19, ...}, a roll of 4 takes the first place and
    // 5 the second.
    const auto place = std::ranges::find_if(places(), [number](const Place& place) { return number <= place.maxRoll; });
    const float from = place->fromOwnPosition ? computer.getPosition().x : courtCentre();
    return from + randomBetween(place->distance, place->distance + place->spread);
}

void AIStrategy::newRoundStart() const { computer.plan.smashesThisRally = 0; }

// ---- Chance

int AIStrategy::roll() const { return match.random.getRandOfEvent(0, false); }

float AIStrategy::randomFraction() const { return match.random.getRandO_1(0); }

float AIStrategy::randomSigned() const { return match.random.getRand_Mus_1_1(); }

float AIStrategy::randomBetween(float min, float max) const {
    return std::lerp(min, max, match.strategies.getRandOfPlace());
}

// ---- What choices depend on

const PlayerControl& AIStrategy::opponent() const { return *match.getPlayer(); }

float AIStrategy::opponentDistanceFromNet() const { return courtCentre() - opponent().getPosition().x; }

int AIStrategy::precision() const { return computer.record->getPropertyInt(PROPERTY_HIT); }

// Positive while the player leads, negative while the computer does.
int AIStrategy::pointsBehind() const { return match.playerPoints - match.opponentPoints; }

// ---- Where to aim

struct AIStrategy::Aim {
    int overHeadMaxRoll;  // highest roll() for a shot just over the opponent's head
    float overHead, overHeadSpread;
    float deep, deepest;  // range behind an opponent at the net; precision raises the first
    float drop, shallow;  // range in front of an opponent at the back
    float dropPrecision;  // share of the precision that shortens drops
};

float AIStrategy::getEasyHitFallPosX() const { return fallPos({4, 80, 100, 380, 479, 100, 280, 0.4f}); }

float AIStrategy::getNormalHitFallPosX() const { return fallPos({2, 100, 150, 390, 509, 80, 250, 0.5f}); }

float AIStrategy::getDifficultHitFallPosX() const { return fallPos({1, 100, 150, 410, 529, 50, 100, 0.5f}); }

float AIStrategy::getPefectHitFallPosX() const {
    return opponentDistanceFromNet() < 250 ? randomBetween(520, 540) : randomBetween(50, 100);
}

float AIStrategy::getSmashHitFallPosX() const { return randomBetween(100, 400); }

// With the normal aim and a precision of 40, an opponent 200 from the net gets a shot at 430 to
// 509, and one at 400 gets a drop at 60 to 250. Shots over the head end at 520 at the latest.
float AIStrategy::fallPos(const Aim& aim) const {
    const float distance = opponentDistanceFromNet();
    if (roll() <= aim.overHeadMaxRoll)
        return std::min(distance + aim.overHead + aim.overHeadSpread * randomFraction(), 520.0f);
    if (distance < 250) return std::lerp(aim.deep + float(precision()), aim.deepest, randomFraction());
    return std::lerp(aim.drop - aim.dropPrecision * float(precision()), aim.shallow, randomFraction());
}

// ---- What several styles do

bool AIStrategy::shouldMiss(int rate) const {
    return computer.hitsInRally > data.minSuccessHitCnt && match.strategies.getRandOfMiss() < rate;
}

bool AIStrategy::shouldSmash(const SmashChances& chances, int reductionPerSmash) const {
    if (!maySmash()) return false;
    // With chances {1, 3, 7, 9} and a reduction of 5, a fourth hit after one planned smash has 9 -
    // 5 = 4 chances in 30. After two it has none, and only mustSmash() can still bring a smash.
    const int chance = chances[std::min(computer.hitsInRally, 3)] - reductionPerSmash * computer.plan.smashesThisRally;
    return match.strategies.getRandOfSmash() < chance || mustSmash(5);
}

bool AIStrategy::maySmash() const { return computer.smashCount < data.maxJumpSmashCnt; }

bool AIStrategy::mustSmash(int afterPoints) const {
    return match.playerPoints + match.opponentPoints >= afterPoints && computer.smashCount < data.minJumpSmashCnt;
}
