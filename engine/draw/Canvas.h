#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/draw/Texture.h"

class Picture;

enum class Blend : uint8_t { Normal, Add };
enum class Shading : uint8_t { Plain, Grey, Alpha };  // Alpha: the texture is a mask, as for letters

// Collects what the nodes want to see and draws it, in the order of their global z, with as few calls as it can.
// Everything arrives as triangles in window points.
class Canvas {
public:
    struct Vertex {
        Vec2 at;
        Vec2 place;       // on the texture
        uint32_t colour;  // premultiplied, red first
    };
    static uint32_t colour(Color3B tint, float alpha);

    struct Style {
        Texture* texture = nullptr;  // none: the plain colours
        Blend blend = Blend::Normal;
        Shading shading = Shading::Plain;
        bool operator==(const Style&) const = default;
    };

    // ---- While the tree is walked
    // Of the node that draws next.
    void setLevel(float globalZ) { level = globalZ; }
    void triangles(const Style& style, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
    // Corners in the order lower left, lower right, upper left, upper right.
    void quad(const Style& style, const Vertex (&corners)[4]);
    void picture(const Picture& picture, const Transform& toWorld, Size size, uint32_t colour,
                 Blend blend = Blend::Normal, Shading shading = Shading::Plain);
    void fill(const Rect& area, const Transform& toWorld, uint32_t colour);

    // Only what lies inside a rectangle of the node's area, which may be turned, is seen until popClip().
    void pushClip(const Rect& area, const Transform& toWorld);
    // Only what lies where the shapes drawn between beginStencil() and endStencil() are; inverted, only what does not.
    void beginStencil();
    void endStencil(bool inverted, float alphaThreshold);
    void popClip();

    // ---- Once a picture
    void begin(Size window);
    void finish();

private:
    friend class Renderer;
    float level = 0;
};
