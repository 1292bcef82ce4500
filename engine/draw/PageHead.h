#pragma once

#include <cstdint>

// A page of packaged pictures is a file of this head and the pixels behind it, packed with zstd: rows from the top,
// red, green, blue and alpha, the colours premultiplied. It unpacks several times faster than any picture format.
struct PageHead {
    static constexpr uint32_t Mark = 0x45474150;  // "PAGE"

    uint32_t mark = Mark;
    uint32_t width = 0, height = 0;
};
