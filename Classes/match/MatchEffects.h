#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Node;
class Sprite;

// Short effects in a match. Each plays once and removes itself.
class MatchEffects {
public:
    // A frame animation from numbered pictures.
    struct Frames {
        const char* format;
        int first, last;
        float secondsEach = 1 / 30.0f;
    };
    static RefPtr<Sprite> create(const Frames& frames, Vec2 at);

    static RefPtr<Sprite> bombAni(Vec2 at, float scale);
    // Plays an animation of a scene file.
    static void play(Node& parent, const std::string& file, const std::string& animation, Vec2 at);
    // Lightning at the racket, and a line from there to the landing point.
    static void playLightning(Node& parent, Vec2 from, Vec2 landing);
    // A text that rises and fades.
    struct FloatingText {
        int text = 0;
        Color3B colour = {};
        int count = 0;  // appended as "x3"; 0 for none
    };
    static void showFloatingText(Node& parent, const FloatingText& content, Vec2 at);
};
