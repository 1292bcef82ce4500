#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

// Draws what a canvas has collected, with OpenGL ES 2.
class Renderer {
public:
    // Of a vertex, as the shaders know them.
    enum Attribute { At, Place, Colour };

    Renderer();
    void draw(const Canvas& canvas);

private:
    void use(Shader& shader);
    void apply(const Canvas::Style& style);
    void scissor(const Canvas::Box& box);
    void apply(const Canvas::Clip& clip);
    void apply(uint32_t stencil);
    // Marks where the shapes of a stencil are, and answers the mark.
    int mark(uint32_t stencil);
    void triangles(const Canvas::Run& run);

    const Canvas* canvas = nullptr;
    int view[4] = {};         // in pixels: left, bottom, width, height
    float scale[2] = {1, 1};  // pixels for a point
    RefPtr<Texture> white;    // for what has none
    RefPtr<Shader> cut;       // for stencils with a threshold

    // What the graphics context is set to.
    Shader* shader = nullptr;
    unsigned texture = 0;
    Blend blend = Blend::Normal;
    uint32_t stencil = 0;
};
