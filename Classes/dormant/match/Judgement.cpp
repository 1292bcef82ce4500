/*
 * Estimates over the match state for computer opponents: whether a landing point is out of reach,
 * and how often the player smashes. They only read, so they can be asked at any time.
 */
#include "dormant/match/Judgement.h"

#include <algorithm>
#include <cmath>

#include "simulation/ai/AIControl.h"
#include "simulation/control/Match.h"

// Ten frames of the flight are lost to reaction. At speed 5 and a landing in frame 40 the reach is
// 5 * 30 = 150, so 151 away is a miss.
bool checkMissOfReactFrame(const AIControl& computer, float x) {
    constexpr int reaction = 10;  // frames
    const std::vector<TracePoint>& flight = computer.getMatch().getTracePoint();
    const auto landing = std::ranges::find(flight, true, &TracePoint::contact) - flight.begin();
    return computer.getSpeedL() * float(landing - reaction) < std::abs(computer.getPosition().x - x);
}

float smashRatio(const Match& match) {
    const PlayerControl& player = *match.getPlayer();
    return player.jumpSmashes > 0 ? float(player.smashes) / float(player.jumpSmashes) : 0;
}

// The names are indexed by enum value, so their order must follow HitLineType.
std::string getLineName(HitLineType line) {
    static constexpr const char* names[] = {
        "l_lowHit1_hard",    "l_lowHit2_hard",  "l_lowHit1_normal", "l_lowHit2_normal",  "l_lowHit2_easy",
        "l_highHit1_hard",   "l_highHit2_hard", "l_highHit3_hard",  "l_highHit1_normal", "l_highHit2_normal",
        "l_highHit3_normal", "l_highHit2_easy", "l_lowSmash",       "l_middleSmash",     "l_hightSmash",
        "faultHitNotPass",   "faultSkip",       "faultSmash",
    };
    return line >= 0 && line < int(std::size(names)) ? names[line] : "noneHit";
}
