#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"

class Node;
struct SDL_Window;
union SDL_Event;

// The window with its OpenGL ES context. With SDL_VIDEODRIVER=offscreen it needs no display and works the same way.
class Window {
public:
    ~Window();

    // Null while there is no window.
    static Window* In();
    // Returns false and logs the error if the window can't be opened.
    static bool create(const std::string& title, int width, int height);
    static void close();

    // In device pixels.
    Size getFrameSize() const;
    // Device pixels per point. The whole design area is always visible, with borders if needed.
    float getScale() const;
    static constexpr float dotsPerInch = 160;  // assumed for every display

    // Polls the window's events and passes the input on to `Input`. Closing the window ends the program.
    void poll();
    // Draws and presents the running scene; skips unchanged frames.
    void draw();
    // Draws the scene without presenting it, to read back its pixels.
    void drawWithoutPresenting();
    // A screenshot of the running scene, without the borders.
    Pixels capture();

private:
    Window() = default;
    static bool loadDriver();
    bool open(const std::string& title, int width, int height);
    void handle(const SDL_Event& event);
    void startTextInput(const Node& field) const;
    Vec2 toDesignSpace(float x, float y) const;
    Rect getViewport() const;
    void render();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool isOffscreen = false;
    Canvas canvas;
    bool isMinimised = false;
    bool needsRedraw = true;  // even with an unchanged frame
};
