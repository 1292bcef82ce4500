#pragma once

#include <cstdint>

// Header of an atlas page, the format of packaged pictures. The pixels follow, compressed with zstd: premultiplied
// RGBA, rows from the top. They decompress several times faster than a PNG.
struct PageHeader {
    static constexpr uint32_t Magic = 0x45474150;  // "PAGE"

    uint32_t magic = Magic;
    uint32_t width = 0, height = 0;
};

// Alignment of pictures on an atlas page, and the least margin around each, in pixels. It keeps neighbours from
// bleeding into each other in mipmaps down to a quarter of the size.
constexpr int pageGap = 4;
// Space on the page for a side of this length, with both margins.
constexpr int paddedSize(int side) { return (side + 3 * pageGap - 1) / pageGap * pageGap; }
