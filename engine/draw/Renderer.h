#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

// Draws the batches of a canvas with OpenGL ES 2.
class Renderer {
public:
    // Vertex attribute locations in all shaders.
    enum Attribute { Position, TexCoords, Colour };

    Renderer();
    void draw(const Canvas& canvas);

private:
    void use(Shader& shader);
    void apply(const Canvas::Style& style);
    void scissor(const Canvas::Box& box);
    void apply(const Canvas::Clip& clip);
    void apply(uint32_t stencil);
    // Draws a stencil's shapes into the stencil buffer and returns the value that marks the visible area.
    int drawStencil(uint32_t stencil);
    void triangles(const Canvas::Run& run);

    const Canvas* canvas = nullptr;
    int viewport[4] = {};      // in pixels: left, bottom, width, height
    float scale[2] = {1, 1};   // pixels per point
    RefPtr<Texture> white;     // for styles without a texture
    RefPtr<Shader> alphaTest;  // for stencils with an alpha threshold

    // Cached state of the graphics context, to skip redundant changes.
    Shader* shader = nullptr;
    unsigned texture = 0;
    Blend blend = Blend::Normal;
    uint32_t stencil = 0;
};
