#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"

class Node;
struct SDL_Window;
union SDL_Event;

// The window with its graphics context; without a display, a picture in memory that works the same way.
class Window {
public:
    ~Window();

    // Null until the game, or the phone's host, has made one.
    static Window* In();
    // False, with a log line, where there is no display.
    static bool create(const std::string& title, int width, int height);
    static void close();

    // In device pixels.
    Size getFrameSize() const;
    // Device pixels for each design unit. The whole design area is always visible, with borders if need be.
    float getScale() const;
    static constexpr float dotsPerInch = 160;

    // Passes touches, keys and texts on to the game. Closing the window ends the program.
    void poll();
    // Draws the running scene and shows it.
    void draw();
    // Draws it without showing it, for whoever reads the pixels.
    void paint();
    // What the running scene looks like now, without the borders.
    Pixels capture();

private:
    Window() = default;
    static bool loadDriver();
    bool open(const std::string& title, int width, int height);
    void handle(const SDL_Event& event);
    void startTyping(const Node& field) const;
    Vec2 toDesign(float x, float y) const;
    Rect getViewport() const;
    void show();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool isOffscreen = false;
    Canvas canvas;
    bool isMinimised = false;
    bool isStale = true;  // the screen has lost the last picture
};
