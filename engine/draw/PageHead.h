#pragma once

#include <cstdint>

// A page of packaged pictures is a file of this head and the pixels behind it, packed with zstd: rows from the top,
// red, green, blue and alpha, the colours premultiplied. It unpacks several times faster than any picture format.
struct PageHead {
    static constexpr uint32_t Mark = 0x45474150;  // "PAGE"

    uint32_t mark = Mark;
    uint32_t width = 0, height = 0;
};

// Pages have smaller copies, down to a quarter of their size. Pictures lie at whole pixels of these, each with at least
// one of its surroundings on every side, so that none takes colour from its neighbours.
constexpr int pageGap = 4;
constexpr int withGaps(int side) { return (side + 3 * pageGap - 1) / pageGap * pageGap; }
