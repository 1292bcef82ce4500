#pragma once

#include <cstdint>
#include <vector>

#include "pictures_generated.h"
#include "tools/package/Sources.h"

// A rasterised picture. The record describes it without its transparent margins.
struct Drawing {
    pack::PictureT record;
    int pixelWidth = 0, pixelHeight = 0;  // including the margins
    std::vector<uint32_t> pixels;         // including the margins: premultiplied RGBA with red in the lowest byte

    // Coordinates outside are clamped to the edges.
    uint32_t at(int x, int y) const;
};

// The size declared in the SVG, in points.
struct PictureSize {
    double width, height;
};
PictureSize sizeOf(const Source& svg);

// Throws std::runtime_error if the SVG is invalid.
Drawing draw(const Source& svg, double pixelsPerPoint);
