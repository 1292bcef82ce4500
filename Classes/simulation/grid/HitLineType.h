#pragma once

// The way a shot flies. The first fifteen are lists of the impulse grid, under the same names.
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
    faultHitNotPass,
    faultSkip,
    faultSmash,
};
