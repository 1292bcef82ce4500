#pragma once

#include "engine/draw/Texture.h"

// Clears a texture. While this object lives, drawing goes to the texture instead of the window.
class RenderTarget {
public:
    explicit RenderTarget(Texture& texture);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

private:
    unsigned framebuffer = 0, stencil = 0;
    int lastFramebuffer = 0, lastViewport[4] = {};
};
