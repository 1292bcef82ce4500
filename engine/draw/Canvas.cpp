/*
 * Records a frame as vertices and indices, divided into runs that share style, global z and clip,
 * and hands it to the renderer in few batches. begin() resets the lists, the drawing methods
 * append to them under the current clip, and finish() sorts, batches and draws. Clips form a stack
 * linked by indices; shapes drawn between beginStencil() and endStencil() are taken out of the
 * runs and become a clip too. hasChanged() compares the recorded lists, which finish() reorders,
 * so it has to see them at the same stage of each frame.
 */
#include "engine/draw/Canvas.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/draw/Font.h"
#include "engine/draw/Picture.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Renderer.h"

namespace {

// Two triangles that share the diagonal between corners 1 and 2. Corners come in the order lower
// left, lower right, upper left, upper right.
constexpr uint16_t quadOrder[] = {0, 1, 2, 2, 1, 3};

// Indices for the nine quads of a nine-slice.
constexpr auto nineQuads = [] {
    // Each quad has four corners of its own, so the second one gets 4, 5, 6, 6, 5, 7.
    std::array<uint16_t, 9 * std::size(quadOrder)> order{};
    size_t i = 0;
    for (uint16_t first = 0; first < 36; first += 4) {
        for (const uint16_t corner : quadOrder) order[i++] = uint16_t(first + corner);
    }
    return order;
}();

// How many batches back a run looks for one to join.
constexpr size_t maxBatchesBack = 24;

// Whether the rectangle stays parallel to the axes, unturned or after quarter turns. The slant is
// measured in points across the whole rectangle: b = 0.0001 passes for a width of 50 (0.005), but
// not for 500 (0.05).
bool isUpright(const Transform& t, Size size) {
    constexpr float tolerance = 0.01f;
    const auto small = [](float f) { return std::abs(f) < tolerance; };
    return (small(t.b * size.width) && small(t.c * size.height)) ||
           (small(t.a * size.width) && small(t.d * size.height));
}

// A cut of a nine-slice along one axis: its position in the picture, and in the area that it fills.
struct Cut {
    float from, to;
};
struct Piece {
    Cut begin, end;
};

// Cuts a picture so that it fills `length`. `low` and `high` bound its visible part, `before` and `after` are the
// insets. A middle piece with too little room is cropped: squeezed, its lines would be blurred.
std::array<Piece, 3> cutAxis(float low, float high, float before, float after, float pictureLength, float length) {
    // Insets of 20 and 20 in a length of 30 shrink by 0.75 to 15 each. The lower bound of 1 avoids
    // a division by zero without insets.
    const float shrink = std::min(1.0f, length / std::max(before + after, 1.0f));
    const float begin = before * shrink, end = length - after * shrink;
    // What is cropped from each side of the middle piece. A picture of 100 with insets of 20,
    // drawn 70 long, has 60 for a room of 30: it loses 15 on each side and shows 35 to 65. With
    // more room than picture this is 0, and the piece is stretched.
    const float spare = std::max(0.0f, (pictureLength - after - before) - (end - begin)) / 2;
    std::array<Piece, 3> pieces{{{{low, low * shrink}, {before, begin}},
                                 {{before + spare, begin}, {pictureLength - after - spare, end}},
                                 {{pictureLength - after, end}, {high, length - (pictureLength - high) * shrink}}}};
    for (Piece& piece : pieces) {
        // Insets may reach into the trimmed margin, where the picture has no texture coordinates.
        for (Cut* const cut : {&piece.begin, &piece.end}) cut->from = std::clamp(cut->from, low, high);
    }
    return pieces;
}

}  // namespace

// Defined where Renderer is a complete type, which the destructor of its unique_ptr needs.
Canvas::Canvas() = default;
Canvas::~Canvas() = default;

// Packs a premultiplied colour with red in the lowest byte: white at alpha 0.5 gives 0x80808080.
// Alpha must lie between 0 and 1, or a channel spills into the next one.
uint32_t Canvas::colour(Color3B tint, float alpha) {
    const auto part = [alpha](int value) { return uint32_t(float(value) * alpha + 0.5f); };
    return part(tint.r) | part(tint.g) << 8 | part(tint.b) << 16 | part(255) << 24;
}

// ---- Adding triangles

void Canvas::setGlobalZ(float z) {
    if (z == globalZ) return;
    globalZ = z;
    // A clip holds only for the global z at which it was pushed, so another one may apply now.
    updateClip();
}

void Canvas::add(const Style& style, const Box& area, std::span<const Vertex> corners,
                 std::span<const uint16_t> order) {
    // Leaves out what lies outside the clip's box, and the shapes of nested stencils.
    if (!area.overlaps(clips[clip].box) || stencilDepth > 1) return;
    Style batchStyle = style;
    if (batchStyle.blend == Blend::Add)
        batchStyle.blend = Blend::Normal;  // premultiplied colours with alpha 0 blend additively

    const uint32_t base = uint32_t(vertices.size()), first = uint32_t(indices.size());
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    if (style.blend == Blend::Add) {
        // With alpha 0 the blending keeps all of the background and adds the colour. The style is
        // the same as for normal blending, so both can share a run.
        for (size_t i = base; i < vertices.size(); ++i) vertices[i].colour &= 0x00FFFFFF;
    }
    for (uint16_t corner : order) indices.push_back(base + corner);

    const uint32_t count = uint32_t(order.size());
    // The first shape of a stencil must not join a run from before it: endStencil() takes only the
    // runs from stencilStart on as shapes.
    if (runs.size() > (stencilDepth > 0 ? stencilStart : 0)) {
        Run& last = runs.back();
        if (last.style == batchStyle && last.globalZ == globalZ && last.clip == clip) {
            last.count += count;
            last.area = last.area.united(area);
            return;
        }
    }
    runs.push_back({batchStyle, globalZ, clip, first, count, area});
}

void Canvas::triangles(const Style& style, std::span<const Vertex> corners, std::span<const uint16_t> order) {
    if (!order.empty()) add(style, boundsOf(corners), corners, order);
}

void Canvas::quad(const Style& style, const Vertex (&corners)[4]) { add(style, boundsOf(corners), corners, quadOrder); }

void Canvas::fill(const Rect& area, const Transform& toWorld, uint32_t colour) {
    // A colour of 0 can't be seen, but within a stencil the shape still counts; pushClip() relies
    // on this.
    if (colour == 0 && stencilDepth == 0) return;
    quad({}, {{toWorld * Vec2{area.left(), area.bottom()}, {}, colour},
              {toWorld * Vec2{area.right(), area.bottom()}, {}, colour},
              {toWorld * Vec2{area.left(), area.top()}, {}, colour},
              {toWorld * Vec2{area.right(), area.top()}, {}, colour}});
}

void Canvas::picture(const Picture& picture, const Transform& toWorld, Size size, uint32_t colour, Blend blend,
                     Shader* shader) {
    // Without an alpha test, the stencil includes transparent margins.
    if (stencilDepth > 0 && stencils.back().threshold >= 1) return fill({{}, size}, toWorld, colour);

    const Style style{&picture.getTexture(), blend, shader};
    const Size own = picture.getSize();
    if (picture.getInsets() && size != own) return nineSlice(style, picture, toWorld, size, colour);
    const Rect &visible = picture.getVisibleArea(), &texCoords = picture.getTexCoords();
    // A picture without width or height keeps scale 1 instead of dividing by zero.
    const float x = own.width ? size.width / own.width : 1, y = own.height ? size.height / own.height : 1;
    // Only the visible part is drawn, scaled with the rest: a picture 100 wide, visible from 10 to
    // 90 and drawn 50 wide, covers 5 to 45.
    const float left = visible.left() * x, right = visible.right() * x, low = visible.bottom() * y,
                high = visible.top() * y;
    quad(style, {{toWorld * Vec2{left, low}, {texCoords.left(), texCoords.top()}, colour},
                 {toWorld * Vec2{right, low}, {texCoords.right(), texCoords.top()}, colour},
                 {toWorld * Vec2{left, high}, {texCoords.left(), texCoords.bottom()}, colour},
                 {toWorld * Vec2{right, high}, {texCoords.right(), texCoords.bottom()}, colour}});
}

// The corners keep their size, or shrink together when there is no room for them.
void Canvas::nineSlice(const Style& style, const Picture& picture, const Transform& toWorld, Size size,
                       uint32_t colour) {
    const Rect &visible = picture.getVisibleArea(), &texCoords = picture.getTexCoords();
    const Size own = picture.getSize();
    const Picture::Insets& insets = picture.getInsets();
    const auto xs = cutAxis(visible.left(), visible.right(), insets.left, insets.right, own.width, size.width);
    const auto ys = cutAxis(visible.bottom(), visible.top(), insets.bottom, insets.top, own.height, size.height);
    const Vec2 perPoint{texCoords.size.width / visible.size.width, texCoords.size.height / visible.size.height};
    const auto corner = [&](Cut x, Cut y) -> Vertex {
        // The vertical coordinate is subtracted, since textures start with the top row while y
        // points up.
        const Vec2 uv{texCoords.left() + (x.from - visible.left()) * perPoint.x,
                      texCoords.top() - (y.from - visible.bottom()) * perPoint.y};
        return {toWorld * Vec2{x.to, y.to}, uv, colour};
    };
    // Neighbouring pieces can't share corners: where the middle is cropped, the same place in the
    // area has two places in the picture.
    std::array<Vertex, 36> corners;
    auto next = corners.begin();
    for (const auto& [low, high] : ys) {
        for (const auto& [left, right] : xs) {
            for (const Cut y : {low, high}) {
                for (const Cut x : {left, right}) *next++ = corner(x, y);
            }
        }
    }
    triangles(style, corners, nineQuads);
}

// Tests bounding boxes only: a turned area or a stencil may give true though nothing will be seen.
bool Canvas::isVisible(const Rect& area, const Transform& toWorld) const {
    const Rect r = toWorld * area;
    return Box{r.left(), r.bottom(), r.right(), r.top()}.overlaps(clips[clip].box);
}

// ---- Clips

void Canvas::pushClip(const Rect& area, const Transform& toWorld) {
    // A box can't describe a slanted area, so its shape becomes a stencil. Either way one clip is
    // pushed, for one popClip().
    if (!isUpright(toWorld, area.size)) {
        beginStencil(false, 1);
        fill(area, toWorld, 0);
        return endStencil();
    }
    const Rect r = toWorld * area;
    push({r.left(), r.bottom(), r.right(), r.top()}, clips[clip].stencil);
}

// A stencil nested in the shapes of another one is ignored.
void Canvas::beginStencil(bool inverted, float alphaThreshold) {
    if (++stencilDepth > 1) return;
    // Remembers the stencil of the current clip as its parent, so that nested clips can be
    // combined.
    stencils.push_back({clips[clip].stencil, uint32_t(shapes.size()), 0, inverted, alphaThreshold, {}});
    stencilGlobalZ = globalZ;
    stencilStart = runs.size();
}

void Canvas::endStencil() {
    // A nested stencil also pushes a clip, a copy of the current one, so that each endStencil()
    // goes with one popClip().
    if (--stencilDepth > 0) return push(clips[clip].box, clips[clip].stencil);
    setGlobalZ(stencilGlobalZ);
    Stencil& stencil = stencils.back();
    stencil.count = uint32_t(runs.size() - stencilStart);
    // Content can appear only within the bounds of the shapes, but for an inverted stencil
    // anywhere in the current clip.
    Box box = stencil.inverted ? clips[clip].box : Box{};
    for (size_t i = stencilStart; i < runs.size(); ++i) {
        if (!stencil.inverted) box = i == stencilStart ? runs[i].area : box.united(runs[i].area);
        shapes.push_back(runs[i]);
    }
    // The shapes are no longer drawn as content. Their vertices and indices stay, because the
    // copies in `shapes` refer to them.
    runs.resize(stencilStart);
    stencil.box = box.intersection(clips[clip].box);
    push(box, uint32_t(stencils.size() - 1));
}

void Canvas::push(const Box& box, uint32_t stencil) {
    // Clips are only appended during a frame: runs refer to them by index even after popClip().
    // `below` links the stack.
    clips.push_back({box.intersection(clips[clip].box), stencil, globalZ, topClip});
    topClip = clip = uint32_t(clips.size() - 1);
}

void Canvas::popClip() {
    topClip = clips[topClip].below;
    updateClip();
}

// Looks down the stack for the nearest clip of the current global z. Content moved from z 0 to 5
// thus escapes a clip pushed at 0, and is bound by it again when z returns. Entry 0, the window,
// holds for every z.
void Canvas::updateClip() {
    clip = topClip;
    while (clip != 0 && clips[clip].globalZ != globalZ) clip = clips[clip].below;
}

// ---- Frames

void Canvas::begin(Size window) {
    Font::clearFullAtlas();
    vertices.clear();
    indices.clear();
    runs.clear();
    shapes.clear();
    clips.assign(1, {{0, 0, window.width, window.height}, 0, 0, 0});
    // Entry 0 stands for no stencil, so real ones start at index 1.
    stencils.assign(1, {});
    globalZ = 0;
    clip = topClip = 0;

    // A quad that fills the window comes first: inverted stencils need it.
    const Vertex corners[] = {{{0, 0}, {}, 0},
                              {{window.width, 0}, {}, 0},
                              {{0, window.height}, {}, 0},
                              {{window.width, window.height}, {}, 0}};
    vertices.assign(std::begin(corners), std::end(corners));
    indices.assign(std::begin(quadOrder), std::end(quadOrder));
}

// Cheap: comparing vertices takes far less time than drawing them.
bool Canvas::hasChanged() {
    // The counter comes first, as it is the cheapest to compare. It is needed because the lists
    // only refer to textures.
    const bool isSame = lastFrame.textures == Texture::changes && lastFrame.vertices == vertices &&
                        lastFrame.indices == indices && lastFrame.runs == runs && lastFrame.shapes == shapes &&
                        lastFrame.clips == clips && lastFrame.stencils == stencils;
    if (isSame) return false;
    // Copied, not moved: finish() still needs the lists.
    lastFrame.vertices = vertices;
    lastFrame.indices = indices;
    lastFrame.runs = runs;
    lastFrame.shapes = shapes;
    lastFrame.clips = clips;
    lastFrame.stencils = stencils;
    lastFrame.textures = Texture::changes;
    return true;
}

void Canvas::finish() {
    const auto lower = [](const Run& a, const Run& b) { return a.globalZ < b.globalZ; };
    // The sort must be stable: runs with equal z have to keep their drawing order.
    if (!std::is_sorted(runs.begin(), runs.end(), lower)) std::stable_sort(runs.begin(), runs.end(), lower);
    batchRuns();
    if (!renderer) renderer = std::make_unique<Renderer>();
    renderer->draw(*this);
}

RefPtr<Texture> Canvas::renderToTexture(Size size, const std::function<void(Canvas&, const Transform&)>& draw) {
    const RefPtr<Texture> texture = Texture::create(Pixels::blank(int(size.width), int(size.height)));
    // Must exist until finish() has drawn. The separate canvas leaves the lists of the calling one
    // untouched.
    const RenderTarget target(*texture);
    Canvas canvas;
    canvas.begin(size);
    draw(canvas, {1, 0, 0, -1, 0, size.height});  // flips y: textures start with the top row
    canvas.finish();
    return texture;
}

// Batching: merges runs with the same style and clip unless they overlap something drawn in between. The rows of a
// list, with pictures and texts in turn, then take a few draw calls instead of hundreds.
void Canvas::batchRuns() {
    constexpr uint32_t none = ~0u;
    batches.clear();
    // Chains the runs of each batch in drawing order, so that joining one doesn't move others.
    nextInBatch.assign(runs.size(), none);
    for (uint32_t i = 0; i < runs.size(); ++i) {
        Run run = runs[i];
        const Clip& within = clips[run.clip];
        // A clip that cuts nothing off is replaced by the window's, so that runs from different
        // clips can join.
        if (within.stencil == 0 && within.box.contains(run.area)) run.clip = 0;
        run.area = run.area.intersection(within.box);

        const size_t furthest = batches.size() > maxBatchesBack ? batches.size() - maxBatchesBack : 0;
        size_t at = batches.size();
        bool found = false;
        // Joining an earlier batch draws the run before all later batches, so it may overlap none
        // of those. For picture, text, picture, text in two separate rows, the second picture
        // passes the first text and joins the first picture: two batches instead of four. Global z
        // needs no check, as the runs are already sorted.
        while (!found && at > furthest) {
            const Run& earlier = batches[--at].merged;
            found = earlier.style == run.style && earlier.clip == run.clip;
            if (!found && earlier.area.overlaps(run.area)) break;
        }
        if (!found) {
            batches.push_back({run, i, i});
            continue;
        }
        Batch& batch = batches[at];
        nextInBatch[batch.last] = i;
        batch.last = i;
        batch.merged.area = batch.merged.area.united(run.area);
    }

    // Reorders the indices by batch; the window's quad stays first.
    sorted.assign(std::begin(quadOrder), std::end(quadOrder));
    const auto take = [this](const Run& run) {
        sorted.insert(sorted.end(), indices.begin() + run.first, indices.begin() + run.first + run.count);
    };
    for (Batch& batch : batches) {
        const uint32_t first = uint32_t(sorted.size());
        for (uint32_t i = batch.first; i != none; i = nextInBatch[i]) take(runs[i]);
        // From here on the range refers to the new order of the indices.
        batch.merged.first = first;
        batch.merged.count = uint32_t(sorted.size()) - first;
    }
    // The shapes keep their order, since stencils refer to them by first index and count.
    for (Run& shape : shapes) {
        const uint32_t first = uint32_t(sorted.size());
        take(shape);
        shape.first = first;
    }
    // Batches and shapes now fit the indices, while the `first` of the runs still refers to the
    // old order. Swapping keeps the memory for the next frame.
    std::swap(indices, sorted);
}

// ---- Boxes

Canvas::Box Canvas::Box::intersection(const Box& b) const {
    // Boxes that lie apart give a reversed result: 0 to 10 and 20 to 30 give left 20, right 10.
    return {std::max(left, b.left), std::max(bottom, b.bottom), std::min(right, b.right), std::min(top, b.top)};
}

Canvas::Box Canvas::Box::united(const Box& b) const {
    return {std::min(left, b.left), std::min(bottom, b.bottom), std::max(right, b.right), std::max(top, b.top)};
}

Canvas::Box Canvas::boundsOf(std::span<const Vertex> vertices) {
    // Needs at least one vertex. Starting from it, not from zero, keeps the origin out of the box.
    const Vec2 first = vertices.front().position;
    Box box{first.x, first.y, first.x, first.y};
    for (const Vertex& v : vertices) box = box.united({v.position.x, v.position.y, v.position.x, v.position.y});
    return box;
}
