/*
 * Decides which button a bot presses in an online match. chooseInput stores the input delay and
 * the coming position for its helpers, then waits, walks, serves or hands over to returnShuttle,
 * which looks ahead along the shuttle's flight. The choices all end in strike, which blocks
 * further input for a while, or in walkTo, which reports a direction only when it changes.
 */
#include "tests/game/VsBot.h"

#include <cmath>
#include <cstdlib>

std::optional<ActType> VsBot::chooseInput(int inputDelay, int nextX) {
    delay = inputDelay;
    x = nextX;
    const PlayerControlVs& self = match.getPlayer(side);
    // busyUntil covers the ticks in which a chosen stroke is still delayed and the player doesn't
    // look busy yet.
    if (match.tick < busyUntil || self.isBusy()) return std::nullopt;
    if (match.turn != side || match.rallyState == RallyState::Landed) return walkTo(courtNet - 300 * side);
    if (match.rallyState == RallyState::InPlay) return returnShuttle();
    if (match.tick < match.rallyStartTick + 60) return std::nullopt;
    // The parity of the tick varies the serve without random numbers.
    return strike(match.tick % 2 ? ActType::ShortHit : ActType::LongHit);
}

std::optional<ActType> VsBot::returnShuttle() {
    const PlayerControlVs& self = match.getPlayer(side);
    // A stroke meets the shuttle 6 ticks after it begins, and it begins only after the input
    // delay.
    const int strikeDelay = delay + 6;
    // One shuttle in three is smashed if it is high enough: the jump reaches its top 16 ticks later.
    const IntPos top = match.preGetBirdiePos(strikeDelay + 16);
    const bool isHigh = self.getHitRect(SmashZone, x).containsPoint(top) && top.y > 480;
    // The tick of the last hit stays the same during a flight, so the choice holds for the whole
    // flight instead of being made anew in each tick.
    if (isHigh && match.lastHit.tick % 3 == 0) return strike(ActType::JumpSmash);

    // The first point that the player can reach in time.
    const auto& flight = match.flight->points;
    for (size_t i = size_t(match.traceIndex + strikeDelay); i < flight.size() && !flight[i].contact; ++i) {
        const IntPos shuttle = {int(flight[i].x), int(flight[i].y)};
        // Skips points that are not on the bot's side, are too high, or where the shuttle still
        // rises.
        if ((courtNet - shuttle.x) * side <= 0 || shuttle.y > 400 || flight[i].y > flight[i - 1].y) continue;
        // The bot stands 40 behind the shuttle, seen from the net.
        const int ticksLeft = int(i) - match.traceIndex - strikeDelay, place = shuttle.x - 40 * side;
        // With a speed of 4 and 9 ticks left, a place up to 40 away is within reach.
        if (std::abs(place - x) > self.getSpeed() * (ticksLeft + 1)) continue;
        if (ticksLeft <= 1) return strike(i % 3 ? ActType::LongHit : ActType::ShortHit);
        return walkTo(place);
    }
    // No point can be reached in time, so it at least runs towards the end of the flight.
    return walkTo(int(flight.back().x) - 40 * side);
}

std::optional<ActType> VsBot::strike(ActType act) {
    busyUntil = match.tick + delay + 10;
    return act;
}

// Movement keys are relative: the right player sees the court mirrored.
std::optional<ActType> VsBot::walkTo(int targetX) {
    // For the right player at 800 with a target of 700 this is 100, which means MoveRight, towards
    // the net.
    const int distance = (targetX - x) * side;
    // A tolerance of one step keeps the bot from swinging back and forth around its target.
    const bool isThere = std::abs(distance) <= match.getPlayer(side).getSpeed();
    const ActType direction = isThere ? ActType::Stop : distance > 0 ? ActType::MoveRight : ActType::MoveLeft;
    if (direction == heldDirection) return std::nullopt;
    return heldDirection = direction;
}

VsPlayerRecord makeRecord(int precision, int endurance, int speed) {
    return {precision,
            endurance,
            speed,
            RacketLook::Plain,
            {Skill::Agility, Skill::StrongSmash, Skill::Endurance, Skill::Multi, Skill::Technic}};
}
