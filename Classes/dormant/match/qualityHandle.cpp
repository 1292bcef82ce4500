/*
 * Chooses at most one floating text from the line of the shot and shows it 50 above the shuttle,
 * but no higher than 480.
 */
#include "dormant/match/qualityHandle.h"

#include <algorithm>

#include "core/texts_generated.h"
#include "match/MatchEffects.h"
#include "simulation/control/PlayerControl.h"

void qualityHandle(Node& parent, Vec2 shuttle, const PlayerControl& hitter, HitLineType line, bool quiet) {
    constexpr Color3B yellow = {255, 246, 0}, white;
    constexpr int faults[] = {0, text::exhausted, text::smashMissed};
    MatchEffects::FloatingText label;
    if (line == l_lowSmash && !quiet) label = {text::precision, yellow};
    if (line == l_hightSmash) label = {text::smash, yellow, hitter.smashCount + 1};
    // Fault 0 maps to text 0, which shows nothing. The other values index `faults`, so its order
    // must match the enum.
    if (line == faultHitNotPass) label = {faults[int(hitter.stroke.fault)], white};
    if (label.text) MatchEffects::showFloatingText(parent, label, {shuttle.x, std::min(shuttle.y + 50, 480.0f)});
}
