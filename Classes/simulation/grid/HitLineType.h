#pragma once

// Trajectories of shots, named by the height at which the shuttle is struck, and how hard they are to return. The first
// fifteen have lists of the same names in the impulse grid.
enum HitLineType {
    l_lowHit1_hard,
    l_lowHit2_hard,
    l_lowHit1_normal,
    l_lowHit2_normal,
    l_lowHit2_easy,
    l_highHit1_hard,
    l_highHit2_hard,
    l_highHit3_hard,
    l_highHit1_normal,
    l_highHit2_normal,
    l_highHit3_normal,
    l_highHit2_easy,
    l_lowSmash,
    l_middleSmash,
    l_hightSmash,
    faultHitNotPass,  // into the net
    faultSkip,        // misses the shuttle on purpose
    faultSmash,       // jumps, and misses on purpose
};
