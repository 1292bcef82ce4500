/*
 * Simulates a match tick by tick on state that can be copied out and put back. A stroke computes
 * the whole flight of the shuttle in advance; later steps only move an index along its points, and
 * the first contact during play hands over to the scoring. Saving and restoring copy only the
 * state structs, while the engine, the impulse table and the flight cache stay in place. The order
 * of calls within a step is part of the result, so both devices must run the same one.
 */
#include "online/match/VsMatch.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace {

constexpr size_t maxCachedFlights = 16;
constexpr int skillGain = 10, skillUse = 40, powerUse = 100;

IntPos pixelOf(float x, float y) { return {int(std::round(x)), int(std::round(y))}; }
// Compares squares and so needs no root. The limit is exclusive: offsets of 27 and 36 give 729 +
// 1296 = 2025 = 45 * 45, which is no longer near.
bool isNear(IntPos a, IntPos b) {
    constexpr int reach = 45;
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y) < reach * reach;
}

IntPos pixelOf(const TracePoint& point) { return pixelOf(point.x, point.y); }

// An FNV-1a hash, but over whole numbers instead of bytes.
class Checksum {
public:
    // The result depends on the order of the numbers, so both devices must add the same fields in
    // the same order. The unsigned arithmetic wraps around, which is well defined.
    void add(int number) { value = (value ^ uint32_t(number)) * 16777619u; }
    // Hashes the exact bits, so even a difference in the last digit of a float changes the sum.
    void add(float number) { add(std::bit_cast<int>(number)); }
    void add(IntPos place) { add(place.x), add(place.y); }
    void add(const PlayerRuningData& player) {
        add(player.position);
        add(player.stroke.contactPoint);
        for (const int number :
             {player.points, player.sets, player.endurance, int(player.current.type), int(player.lastMove.type),
              int(player.stroke.line), player.stroke.distance, player.jumpFrame, int(player.activeSkill),
              player.skillProgress, player.exhaustedHitCount})
            add(number);
    }
    uint32_t value = 2166136261u;
};

}  // namespace

VsMatch::VsMatch(const MatchLength& length, const VsPlayerRecord& leftRecord, const VsPlayerRecord& rightRecord)
    : length(length),
      left(LeftSide, leftRecord, *this),
      right(RightSide, rightRecord, *this),
      engine(courtNet),
      impulses(courtNet) {
    random.setInitialedIndex(RandomCenter::tableSize);
    impulses.readJsonFile();
    // `predicting` is still false here, so the round really starts: the left player serves, as
    // `nextServer` begins with LeftSide.
    roundStartInit();
}

// Assigns only the base parts of the match and the players. The flight comes back as a shared
// pointer, and the cache survives, so strokes that are replayed find their flights again.
// `predicting` isn't restored, as each step sets it anew.
void VsMatch::backToState(const Snapshot& snapshot) {
    VsMatchState::operator=(snapshot.match);
    left.PlayerRuningData::operator=(snapshot.left);
    right.PlayerRuningData::operator=(snapshot.right);
}

uint32_t VsMatch::getCheckSum() const {
    Checksum checksum;
    for (const int number : {tick, int(rallyState), int(turn), setNumber, traceIndex, lastHit.tick})
        checksum.add(number);
    for (int event = 0; event <= 6; ++event) checksum.add(random.getRandEventIndex(event));
    checksum.add(birdie);
    checksum.add(left);
    checksum.add(right);
    // Before the first stroke of the match there is no flight, and the sum ends with the players.
    if (!flight) return checksum.value;
    const TracePoint& end = flight->points.back();  // includes every rounding error of the flight
    for (const float number : {end.x, end.y, end.rotation}) checksum.add(number);
    return checksum.value;
}

// ---- One tick

void VsMatch::step(bool isPredicting) {
    predicting = isPredicting;
    // Delayed acts come first, so a round that starts now already applies to the players' update.
    // The shuttle moves last, and `tick` grows only at the end, so strokes and points carry the
    // number of the step in which they happened.
    frameActs.run(*this);
    left.update();
    right.update();
    updateBirdie();
    ++tick;
}

void VsMatch::updateBirdie() {
    // Until the serve the shuttle stays with the server. This must return early, because `flight`
    // may still be null.
    if (rallyState == RallyState::Waiting) {
        birdie = getCurrentPlayer().getServePositon();
        return;
    }
    // The index keeps growing after the last point, while the shuttle stays where it was.
    if (++traceIndex >= int(flight->points.size())) return;
    const TracePoint& point = flight->points[size_t(traceIndex)];
    birdie = pixelOf(point);
    // The flight goes on after the landing, but the state is then Landed, so further contacts
    // score nothing.
    if (point.contact && rallyState == RallyState::InPlay) BeginContact(point.hardContact);
}

// `ticks` must be at least 1. With index 10, 5 ticks ahead means point 14, or point 11 if the
// flight has only 12 points.
IntPos VsMatch::preGetBirdiePos(int ticks) const {
    if (rallyState == RallyState::Waiting) return birdie;
    const int last = int(flight->points.size()) - 1;
    return pixelOf(flight->points[size_t(std::min(traceIndex + ticks - 1, last))]);
}

// ---- Strokes

void VsMatch::hitBirdie(PlayerControlVs& hitter, ActType act) {
    if (rallyState == RallyState::Landed || &getCurrentPlayer() != &hitter) return;
    PlayerRuningData::Stroke& stroke = hitter.stroke;
    // Must come before the position is corrected and `bestPoint` is replaced, since it compares
    // the shuttle with the marker of the previous stroke. The new quality then also determines the
    // speed of the flight.
    if (bestPoint && isNear(*bestPoint, birdie)) stroke.quality = BallQuality::BestPoint;

    const Vec2 cell = impulses.fixHitPosition(birdie.toVec2());
    birdie = pixelOf(cell.x, cell.y);
    flight = getFlight(hitter.side, birdie, stroke.distance, stroke.line, stepTime(hitter, act));
    traceIndex = 0;
    // Needs the new flight. A drive that was just raised to BestPoint sets no marker, and any
    // other stroke removes the old one.
    bestPoint = stroke.quality == BallQuality::Drive ? findBestPoint() : std::nullopt;
    rallyState = RallyState::InPlay;
    turn = getOppoPlayer(hitter.side).side;
    // Recorded before the gauge changes, so `fillsGauge` tells whether this stroke adds to it.
    lastHit = {tick, hitter.side, act, stroke, hitter.activeSkill, hitter.couldAddSkillProgress(), birdie};
    hitter.lastHitWasSmash = stroke.line == l_lowSmash || stroke.line == l_middleSmash || stroke.line == l_hightSmash;
    addSkillProgress(hitter, act);
}

// A stroke fills the gauge, or drains it while a skill is active.
void VsMatch::addSkillProgress(PlayerControlVs& hitter, ActType act) {
    if (hitter.couldAddSkillProgress()) return hitter.addSkillProgress(skillGain);
    switch (hitter.activeSkill) {
        case Skill::StrongSmash: return hitter.addSkillProgress(act == ActType::JumpSmash ? -powerUse : 0);
        case Skill::Endurance: return;  // drained when the opponent loses endurance
        default: return hitter.addSkillProgress(-skillUse);
    }
}

// Simulated seconds per tick: the fewer, the slower the shuttle flies on the screen.
float VsMatch::stepTime(const PlayerControlVs& hitter, ActType act) const {
    // Takes precedence over the quality of the stroke. One simulated second lasts 52 ticks here,
    // 63 for a plain stroke and 75 for a drive.
    if (hitter.activeSkill == Skill::Technic) return 1 / 52.0f;
    switch (hitter.stroke.quality) {
        case BallQuality::Perfect: return 1 / 55.0f;
        case BallQuality::BestPoint: return 1 / 52.0f;
        case BallQuality::Drive: return 1 / 75.0f;
        case BallQuality::Plain: break;
    }
    const bool powerful = act == ActType::JumpSmash && hitter.activeSkill == Skill::StrongSmash;
    return powerful ? 1 / 55.0f : 1 / 63.0f;
}

std::shared_ptr<const Trace> VsMatch::getFlight(StandSide side, IntPos from, int distance, HitLineType line,
                                                float stepTime) {
    int column;
    Vec2 impulse = line == faultHitNotPass
                       ? Vec2{2, -10}
                       : impulses.getBox2dWorldParam(from.toVec2(), float(distance), line, column).impulse;
    impulse.x *= float(side);
    const Hit hit{impulse, from.toVec2(), stepTime};
    // A flight is reused only if impulse, position and step time are all exactly equal.
    const auto known = std::ranges::find(flightCache, hit, &CachedFlight::hit);
    if (known != flightCache.end()) return known->flight;
    flightCache.push_back({hit, std::make_shared<const Trace>(engine.tryHit(hit.impulse, hit.position, stepTime))});
    // Drops the oldest entry, even if it was used recently. Its flight lives on as long as a state
    // or snapshot still holds it.
    if (flightCache.size() > maxCachedFlights) flightCache.pop_front();
    return flightCache.back().flight;
}

std::optional<IntPos> VsMatch::findBestPoint() const {
    if (flight->fallIndex == 0) return std::nullopt;
    const int last = int(flight->points.size()) - 1;
    // With `fallIndex` 30 and 38 points, the marker is at point 37 instead of 40.
    return pixelOf(flight->points[size_t(std::min(flight->fallIndex + 10, last))]);
}
