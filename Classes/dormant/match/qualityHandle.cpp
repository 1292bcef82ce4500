#include "dormant/match/qualityHandle.h"

#include <algorithm>

#include "match/MatchEffects.h"
#include "simulation/control/PlayerControl.h"

void qualityHandle(Node& parent, Vec2 shuttle, const PlayerControl& hitter, HitLineType line, bool quiet) {
    constexpr Color3B yellow = {255, 246, 0}, white;
    constexpr int faults[] = {0, 907, 435};
    MatchEffects::Word word;
    if (line == l_lowSmash && !quiet) word = {385, yellow};
    if (line == l_hightSmash) word = {166, yellow, hitter.smashes + 1};
    if (line == faultHitNotPass) word = {faults[int(hitter.stroke.fault)], white};
    if (word.text) MatchEffects::showWord(parent, word, {shuttle.x, std::min(shuttle.y + 50, 480.0f)});
}
