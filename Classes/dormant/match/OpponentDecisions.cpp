/*
 * Answers questions about reach, position and form for computer opponents, and draws random stroke
 * choices. StrokeDecisions registers two events with the RandomCenter of the match when it is
 * built, and later draws go through the numbers it got back.
 */
#include "dormant/match/OpponentDecisions.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "kit/KeyValueStore.h"
#include "simulation/ai/AIControl.h"

bool checkMissOfReactFrame(const AIControl& computer, float x) {
    constexpr int reaction = 10;  // frames
    const std::vector<TracePoint>& flight = computer.getMatch().getTracePoint();
    // Without a contact in the trace, the index is its length, so the whole flight counts as time
    // to run.
    const auto landing = std::ranges::find(flight, true, &TracePoint::contact) - flight.begin();
    return computer.getSpeedL() * float(landing - reaction) < std::abs(computer.getPosition().x - x);
}

float smashRatio(const Match& match) {
    const PlayerControl& player = *match.getPlayer();
    return player.smashAttempts > 0 ? float(player.smashCount) / float(player.smashAttempts) : 0;
}

bool checkShouldAIWin() { return KeyValueStore::getInt("continueWinV3X") > 1; }

// Shifts the player just enough to bring the point to the nearer edge. With x 100, an area from 80
// to 160 and margin 10, a point at 70 gives 100 + 70 - 90 = 80. Between 90 and 150 he stays.
float getMoveTarget(const PlayerControl& player, Vec2 point, HitRectType zone, float margin) {
    const float x = player.getPosition().x;
    const Rect area = player.rectTransform(player.getHitRect(zone), player.getPosition());
    const float left = area.left() + margin, right = area.right() - margin;
    if (point.x <= left) return x + point.x - left;
    return point.x >= right ? x + point.x - right : x;
}

float getShortHitFallPosX() { return float(std::rand() % 150); }

// `random` is declared before the event numbers and so is bound first, which addEvent relies on.
StrokeDecisions::StrokeDecisions(Match& match, const PlayerControl& player)
    : random(match.random),
      player(player),
      hitEvent(random.addEvent(0)),
      smashEvent(random.addEvent(std::rand() % 25)) {}

// The draw must be strictly below the property: 30 succeeds with 31, but not with 30.
bool StrokeDecisions::drawByHitProperty() {
    return float(random.getRandOfEvent(hitEvent, true)) < player.record->getPropertyFloat(PROPERTY_HIT);
}

// The order matters: for a computer nothing is drawn, so its hit event isn't touched.
bool StrokeDecisions::shoudlUseDriveHit() { return !player.isComputer && drawByHitProperty(); }
bool StrokeDecisions::shouldUserLowSmash() {
    return player.isComputer ? player.plan.shot.line == l_lowSmash : drawByHitProperty();
}

std::string getLineName(HitLineType line) {
    static constexpr const char* names[] = {
        "l_lowHit1_hard",    "l_lowHit2_hard",  "l_lowHit1_normal", "l_lowHit2_normal",  "l_lowHit2_easy",
        "l_highHit1_hard",   "l_highHit2_hard", "l_highHit3_hard",  "l_highHit1_normal", "l_highHit2_normal",
        "l_highHit3_normal", "l_highHit2_easy", "l_lowSmash",       "l_middleSmash",     "l_hightSmash",
        "faultHitNotPass",   "faultSkip",       "faultSmash",
    };
    return line >= 0 && line < int(std::size(names)) ? names[line] : "noneHit";
}
