#pragma once

#include "engine/draw/Texture.h"

// Render target: while it lives, drawing goes to the texture instead of the window.
class Target {
public:
    explicit Target(Texture& texture);
    ~Target();
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;

private:
    unsigned frame = 0, stencil = 0;
    int frameBefore = 0, viewBefore[4] = {};
};
