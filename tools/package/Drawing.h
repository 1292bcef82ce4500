#pragma once

#include <cstdint>
#include <vector>

#include "pictures_generated.h"
#include "tools/package/Sources.h"

// One picture, drawn and without its clear margins.
struct Drawing {
    pack::PictureT record;
    int wide = 0, high = 0;        // of the whole picture in pixels
    std::vector<uint32_t> pixels;  // of the whole picture; red first, the colours premultiplied

    // Beyond the edges the outermost pixel goes on.
    uint32_t at(int x, int y) const;
};

// Width and height as the file's head has them, in points.
struct PictureSize {
    double width, height;
};
PictureSize sizeOf(const Source& svg);

Drawing draw(const Source& svg, double pixelsPerPoint);
