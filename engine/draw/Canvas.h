#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Picture;
class Renderer;
class Shader;
class Texture;

// Normal is alpha blending. Add and Screen brighten what is below, Screen more gently near white.
enum class Blend : uint8_t { Normal, Add, Screen };

// Takes triangles in window points, sorts them by global z and batches them into few draw calls.
class Canvas {
public:
    struct Vertex {
        Vec2 position;
        Vec2 texCoords;
        uint32_t colour;  // premultiplied RGBA, red in the lowest byte
        bool operator==(const Vertex&) const = default;
    };
    static uint32_t colour(Color3B tint, float alpha);

    struct Style {
        Texture* texture = nullptr;  // null: plain colours
        Blend blend = Blend::Normal;
        Shader* shader = nullptr;  // null: the default shader
        bool operator==(const Style&) const = default;
    };

    Canvas();
    ~Canvas();

    // ---- While the node tree is drawn
    // Sets the global z of what is drawn or clipped next.
    void setGlobalZ(float z);
    void triangles(const Style& style, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
    // Corners in the order lower left, lower right, upper left, upper right.
    void quad(const Style& style, const Vertex (&corners)[4]);
    void picture(const Picture& picture, const Transform& toWorld, Size size, uint32_t colour,
                 Blend blend = Blend::Normal, Shader* shader = nullptr);
    void fill(const Rect& area, const Transform& toWorld, uint32_t colour);
    // For culling: false if the area lies outside the bounds of the current clip.
    bool isVisible(const Rect& area, const Transform& toWorld) const;

    // Clips what follows to a rectangle, which may be rotated, until popClip(). Only affects nodes with the same global
    // z.
    void pushClip(const Rect& area, const Transform& toWorld);
    // The same with a stencil: the shapes drawn between these two calls. Inverted, what follows shows only outside of
    // them. Pixels with an alpha up to the threshold don't count; from 1 on, the shapes' whole area does.
    void beginStencil(bool inverted, float alphaThreshold);
    void endStencil();
    void popClip();

    // ---- Frames
    // Starts a frame for a window of this size in points.
    void begin(Size window);
    // True when this frame differs from the last one asked about. An unchanged frame needn't be drawn again.
    bool hasChanged();
    // Draws the frame. It fills the viewport of the graphics context.
    void finish();
    // Renders into a new texture instead of the window. `draw` gets the transform to draw nodes with.
    static RefPtr<Texture> renderToTexture(Size size, const std::function<void(Canvas&, const Transform&)>& draw);

private:
    friend class Renderer;

    struct Box {
        float left, bottom, right, top;

        bool overlaps(const Box& b) const {
            return left < b.right && b.left < right && bottom < b.top && b.bottom < top;
        }
        bool contains(const Box& b) const {
            return left <= b.left && right >= b.right && bottom <= b.bottom && top >= b.top;
        }
        Box intersection(const Box& b) const;
        Box united(const Box& b) const;
        bool operator==(const Box&) const = default;
    };
    // Consecutive triangles with the same style, global z and clip.
    struct Run {
        Style style;
        float globalZ;
        uint32_t clip;
        uint32_t first, count;  // range in `indices`
        Box area;
        bool operator==(const Run&) const = default;
    };
    // A batch: runs that are drawn in one call.
    struct Batch {
        Run merged;            // all of them as one run
        uint32_t first, last;  // a linked list of runs, through `nextInBatch`
    };
    // Shapes that mask what is drawn.
    struct Stencil {
        uint32_t enclosing;     // 0 for none
        uint32_t first, count;  // range in `shapes`
        bool inverted;
        float threshold;
        Box box;  // bounds of the mask
        bool operator==(const Stencil&) const = default;
    };
    struct Clip {
        Box box;
        uint32_t stencil;
        float globalZ;
        uint32_t below;  // the one below it on the stack; clip 0 is the window
        bool operator==(const Clip&) const = default;
    };

    static Box boundsOf(std::span<const Vertex> vertices);
    void add(const Style& style, const Box& area, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
    void nineSlice(const Style& style, const Picture& picture, const Transform& toWorld, Size size, uint32_t colour);
    void push(const Box& box, uint32_t stencil);
    void updateClip();
    void batchRuns();

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Run> runs, shapes;
    struct {
        std::vector<Vertex> vertices;
        std::vector<uint32_t> indices;
        std::vector<Run> runs, shapes;
        std::vector<Clip> clips;
        std::vector<Stencil> stencils;
        int textures = -1;
    } lastFrame;
    std::vector<Batch> batches;
    std::vector<uint32_t> nextInBatch, sorted;
    std::vector<Clip> clips;
    std::vector<Stencil> stencils;
    float globalZ = 0;
    uint32_t clip = 0, topClip = 0;

    // While a stencil is drawn: the global z of its node, and the first run that belongs to it.
    float stencilGlobalZ = 0;
    size_t stencilStart = 0;
    int stencilDepth = 0;

    std::unique_ptr<Renderer> renderer;
};
