#pragma once

#include "engine/draw/Canvas.h"

// Draws what a canvas has collected, with OpenGL ES 2.
class Renderer {
public:
    Renderer();
    ~Renderer();
    void draw(const Canvas& canvas);

private:
    struct Program {
        unsigned handle = 0;
        int scale = -1, threshold = -1;
    };
    static Program build(const char* body);

    void use(const Program& program);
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

    Program shadings[3], cut;
    unsigned white = 0;  // the texture of what has none

    // What the graphics context is set to.
    unsigned program = 0, texture = 0;
    Blend blend = Blend::Normal;
    uint32_t stencil = 0;
};
