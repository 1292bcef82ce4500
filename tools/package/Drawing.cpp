/*
 * Turns an SVG source into pixels and a record for the package. The declared size and the optional
 * slice come from the text of the root element, then librsvg renders through cairo straight into
 * the pixel vector, and the channels are reordered. Trimming comes last and moves only the
 * rectangle in the record: the pixels keep their full size, so whoever reads them must add the
 * record's left and top. Failures leave as std::runtime_error.
 */
#include "tools/package/Drawing.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "tools/package/Owned.h"

namespace {

using Surface = Owned<cairo_surface_t, cairo_surface_destroy>;
using Painter = Owned<cairo_t, cairo_destroy>;

// The numbers in an attribute of the root element, such as insets or a length. Empty if it is missing.
std::vector<double> numbersOf(const Source& svg, std::string_view attribute) {
    const std::string_view text = svg.text;
    const size_t start = text.find("<svg");
    if (start == text.npos) return {};
    // Only the opening tag of the root is searched, so attributes of its children can't match.
    const std::string_view tag = text.substr(start, text.find('>', start) - start);
    // The leading space keeps "width" from matching the end of a longer name such as
    // "stroke-width".
    const size_t position = tag.find(std::string(" ").append(attribute).append("=\""));
    if (position == tag.npos) return {};

    std::vector<double> numbers;
    // The 3 stands for the space, the equals sign and the quote around the name.
    const char* next = tag.data() + position + attribute.size() + 3;
    for (char* end; numbers.size() < 4; next = end) {
        const double number = std::strtod(next, &end);
        // Nothing was converted, so the list ends here: "24px" gives just 24, and a comma also
        // ends it.
        if (end == next) break;
        numbers.push_back(number);
    }
    return numbers;
}

// Null marks an ordinary picture, whose margins may be trimmed.
std::unique_ptr<pack::Insets> insetsOf(const Source& svg) {
    const auto slice = numbersOf(svg, "data-slice");
    if (slice.empty()) return nullptr;
    if (slice.size() != 4) throw std::runtime_error("data-slice needs four numbers: top, right, bottom, left");
    return std::make_unique<pack::Insets>(slice[0], slice[1], slice[2], slice[3]);
}

// Scales the whole document to this size in pixels. Parsing and rendering report into the same
// error, so one check at the end covers both.
void paint(const Source& svg, cairo_surface_t* surface, double width, double height) {
    GError* error = nullptr;
    const auto* text = reinterpret_cast<const guint8*>(svg.text.data());
    const Owned<void, g_object_unref> file(rsvg_handle_new_from_data(text, svg.text.size(), &error));
    if (file) {
        const Painter painter(cairo_create(surface));
        const RsvgRectangle whole{0, 0, width, height};
        rsvg_handle_render_document(static_cast<RsvgHandle*>(file.get()), painter.get(), &whole, &error);
    }
    if (!error) return;
    // The message belongs to the error, so it is copied before the error is freed.
    std::string reason = error->message;
    while (reason.ends_with('\n')) reason.pop_back();
    g_error_free(error);
    throw std::runtime_error(reason);
}

// Removes transparent margins. Nine-slice pictures keep theirs.
void trimMargins(Drawing& drawing) {
    // The bounds start inside out, so that the first row with a visible pixel sets them. Right and
    // bottom are exclusive: columns 3 to 6 give left 3, right 7 and a width of 4.
    int left = drawing.pixelWidth, right = 0, top = drawing.pixelHeight, bottom = 0;
    for (int y = 0; y < drawing.pixelHeight; y++) {
        const uint32_t* row = &drawing.pixels[size_t(y) * drawing.pixelWidth];
        const uint32_t* end = row + drawing.pixelWidth;
        const uint32_t* first = std::find_if(row, end, [](uint32_t pixel) { return pixel != 0; });
        // Skipping empty rows also guarantees that the backward search below stops at a visible
        // pixel.
        if (first == end) continue;
        while (end[-1] == 0) end--;
        left = std::min(left, int(first - row));
        right = std::max(right, int(end - row));
        top = std::min(top, y);
        bottom = y + 1;
    }
    // Without a visible pixel, left and top still hold the full size; the record becomes 0 by 0
    // instead of negative.
    if (right == 0) left = top = 0;
    if (drawing.record.slice) left = top = 0, right = drawing.pixelWidth, bottom = drawing.pixelHeight;

    drawing.record.left = int16_t(left);
    drawing.record.top = int16_t(top);
    drawing.record.w = uint16_t(right - left);
    drawing.record.h = uint16_t(bottom - top);
}

}  // namespace

PictureSize sizeOf(const Source& svg) {
    const auto width = numbersOf(svg, "width"), height = numbersOf(svg, "height");
    if (width.empty() || height.empty()) return {};
    return {width[0], height[0]};
}

// Lets a caller copy a border around the picture: column -1 repeats column 0. Needs at least one
// pixel.
uint32_t Drawing::at(int x, int y) const {
    return pixels[size_t(std::clamp(y, 0, pixelHeight - 1)) * pixelWidth + std::clamp(x, 0, pixelWidth - 1)];
}

Drawing draw(const Source& svg, double pixelsPerPoint) {
    const PictureSize size = sizeOf(svg);
    if (size.width <= 0 || size.height <= 0) throw std::runtime_error("the svg element needs a width and a height");

    Drawing drawing;
    drawing.record.name = svg.withEnding(".png");
    drawing.record.width = float(size.width);
    drawing.record.height = float(size.height);
    drawing.record.scale = float(pixelsPerPoint);
    drawing.record.slice = insetsOf(svg);
    // Rounded up so that a partly covered pixel isn't cut off: 10.3 points at scale 2 are 20.6, so
    // 21 pixels. paint() still gets 20.6, which keeps the scale exact.
    drawing.pixelWidth = int(std::ceil(size.width * pixelsPerPoint));
    drawing.pixelHeight = int(std::ceil(size.height * pixelsPerPoint));
    drawing.pixels.resize(size_t(drawing.pixelWidth) * drawing.pixelHeight);

    // The surface borrows the vector's memory, so the vector must have its final size by now and
    // must not be resized while the surface exists.
    const Surface surface(cairo_image_surface_create_for_data(reinterpret_cast<uint8_t*>(drawing.pixels.data()),
                                                              CAIRO_FORMAT_ARGB32, drawing.pixelWidth,
                                                              drawing.pixelHeight, drawing.pixelWidth * 4));
    paint(svg, surface.get(), size.width * pixelsPerPoint, size.height * pixelsPerPoint);
    cairo_surface_flush(surface.get());
    // Swaps red and blue and leaves green and alpha: 0xFF102030 becomes 0xFF302010.
    for (uint32_t& pixel : drawing.pixels)  // BGRA to RGBA
        pixel = (pixel & 0xFF00FF00) | (pixel & 0xFF) << 16 | (pixel >> 16 & 0xFF);
    trimMargins(drawing);
    return drawing;
}
