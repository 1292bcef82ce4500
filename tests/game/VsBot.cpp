#include "tests/game/VsBot.h"

#include <cmath>
#include <cstdlib>

std::optional<ActType> VsBot::press(int ticksLater, int thereX) {
    delay = ticksLater;
    x = thereX;
    const PlayerControlVs& self = match.getPlayer(side);
    if (match.tick < busyUntil || self.isBusy()) return std::nullopt;
    if (match.turn != side || match.rallyState == RallyState::Landed) return walkTo(courtNet - 300 * side);
    if (match.rallyState == RallyState::InPlay) return play();
    if (match.tick < match.rallySince + 60) return std::nullopt;
    return strike(match.tick % 2 ? ActType::ShortHit : ActType::LongHit);
}

std::optional<ActType> VsBot::play() {
    const PlayerControlVs& self = match.getPlayer(side);
    const int soonest = delay + 6;
    // Every third shuttle that is high enough is smashed: the jump reaches its top 16 ticks later.
    const IntPos top = match.preGetBirdiePos(soonest + 16);
    const bool isHigh = self.getHitRect(SmashZone, x).containsPoint(top) && top.y > 480;
    if (isHigh && match.lastHit.tick % 3 == 0) return strike(ActType::JumpSmash);

    // The first point that the player can reach in time.
    const auto& flight = match.flight->points;
    for (size_t i = size_t(match.traceIndex + soonest); i < flight.size() && !flight[i].contact; ++i) {
        const IntPos shuttle = {int(flight[i].x), int(flight[i].y)};
        if ((courtNet - shuttle.x) * side <= 0 || shuttle.y > 400 || flight[i].y > flight[i - 1].y) continue;
        const int ticksLeft = int(i) - match.traceIndex - soonest, place = shuttle.x - 40 * side;
        if (std::abs(place - x) > self.getSpeed() * (ticksLeft + 1)) continue;
        if (ticksLeft <= 1) return strike(i % 3 ? ActType::LongHit : ActType::ShortHit);
        return walkTo(place);
    }
    return walkTo(int(flight.back().x) - 40 * side);
}

std::optional<ActType> VsBot::strike(ActType act) {
    busyUntil = match.tick + delay + 10;
    return act;
}

// Movement keys are relative: the right player sees the court mirrored.
std::optional<ActType> VsBot::walkTo(int place) {
    const int way = (place - x) * side;
    const bool isThere = std::abs(way) <= match.getPlayer(side).getSpeed();
    const ActType wanted = isThere ? ActType::Stop : way > 0 ? ActType::MoveRight : ActType::MoveLeft;
    if (wanted == held) return std::nullopt;
    return held = wanted;
}

VsPlayerRecord makeRecord(int precision, int endurance, int speed) {
    return {precision,
            endurance,
            speed,
            RacketLook::Plain,
            {Skill::Agility, Skill::StrongSmash, Skill::Endurance, Skill::Multi, Skill::Technic}};
}
