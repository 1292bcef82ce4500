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

// Normal lies on what is there; Add and Screen are light: they brighten it, Screen never beyond white.
enum class Blend : uint8_t { Normal, Add, Screen };

// Collects what the nodes want to see and draws it, in the order of their global z, with as few calls as it can.
// Everything arrives as triangles in window points.
class Canvas {
public:
    struct Vertex {
        Vec2 at;
        Vec2 place;       // on the texture
        uint32_t colour;  // premultiplied, red first
        bool operator==(const Vertex&) const = default;
    };
    static uint32_t colour(Color3B tint, float alpha);

    struct Style {
        Texture* texture = nullptr;  // none: the plain colours
        Blend blend = Blend::Normal;
        Shader* shader = nullptr;  // none: the picture as it is
        bool operator==(const Style&) const = default;
    };

    Canvas();
    ~Canvas();

    // ---- While the tree is walked
    // Of the node that draws next, or whose clip begins.
    void setLevel(float globalZ);
    void triangles(const Style& style, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
    // Corners in the order lower left, lower right, upper left, upper right.
    void quad(const Style& style, const Vertex (&corners)[4]);
    void picture(const Picture& picture, const Transform& toWorld, Size size, uint32_t colour,
                 Blend blend = Blend::Normal, Shader* shader = nullptr);
    void fill(const Rect& area, const Transform& toWorld, uint32_t colour);
    // Whether anything in an area can be seen: long texts far outside a list are not worth their letters.
    bool shows(const Rect& area, const Transform& toWorld) const;

    // What follows is seen only inside a rectangle of the node's area, which may be turned, until popClip().
    // A clip holds for nodes of its own level; those of another one are drawn whole.
    void pushClip(const Rect& area, const Transform& toWorld);
    // The same for the shapes that are drawn between the two; inverted, what follows is seen only outside of them.
    // Where a shape is no more opaque than the threshold it does not count; from 1 on, its whole area counts.
    void beginStencil(bool inverted, float alphaThreshold);
    void endStencil();
    void popClip();

    // ---- Once a picture, which fills the viewport of the graphics context
    void begin(Size window);
    // Whether it looks different from the last one that was asked about: what stands still need not be drawn again.
    bool hasChanged();
    void finish();
    // Draws a texture instead of the window. The nodes are to be drawn with the transform that is handed over.
    static RefPtr<Texture> paint(Size size, const std::function<void(Canvas&, const Transform&)>& draw);

private:
    friend class Renderer;

    struct Box {
        float left, bottom, right, top;

        bool touches(const Box& b) const {
            return left < b.right && b.left < right && bottom < b.top && b.bottom < top;
        }
        bool holds(const Box& b) const {
            return left <= b.left && right >= b.right && bottom <= b.bottom && top >= b.top;
        }
        Box cut(const Box& b) const;
        Box with(const Box& b) const;
        bool operator==(const Box&) const = default;
    };
    // Triangles that lie one after the other and look alike.
    struct Run {
        Style style;
        float level;
        uint32_t clip;
        uint32_t first, count;  // among the indices
        Box area;
        bool operator==(const Run&) const = default;
    };
    // Runs that are drawn in one call.
    struct Joined {
        Run look;
        uint32_t first, last;  // among the runs, each of which names the following one
    };
    // Shapes that mark where something may be drawn.
    struct Stencil {
        uint32_t around;        // the one in which it lies, 0 for none
        uint32_t first, count;  // among the shapes
        bool inverted;
        float threshold;
        Box box;  // no mark lies outside
        bool operator==(const Stencil&) const = default;
    };
    struct Clip {
        Box box;
        uint32_t stencil;
        float level;
        uint32_t before;  // the one that was pushed before; the first of all is the window
        bool operator==(const Clip&) const = default;
    };

    static Box around(std::span<const Vertex> vertices);
    void add(const Style& style, const Box& area, std::span<const Vertex> corners, std::span<const uint16_t> order);
    void nineSlice(const Style& style, const Picture& picture, const Transform& toWorld, Size size, uint32_t colour);
    void push(const Box& box, uint32_t stencil);
    void chooseClip();
    void joinRuns();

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
    } last;
    std::vector<Joined> joined;
    std::vector<uint32_t> following, sorted;
    std::vector<Clip> clips;
    std::vector<Stencil> stencils;
    float level = 0;
    uint32_t clip = 0, lastPushed = 0;

    // While a stencil is drawn: the level of its node, and the first run that belongs to it.
    float stencilLevel = 0;
    size_t stencilStart = 0;
    int stencilDepth = 0;

    std::unique_ptr<Renderer> renderer;
};
