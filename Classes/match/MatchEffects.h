#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Node;
class Sprite;

// What a match shows for a moment. All of it plays once and removes itself.
class MatchEffects {
public:
    // Numbered pictures in turn.
    struct Frames {
        const char* format;
        int first, last;
        float secondsEach = 1 / 30.0f;
    };
    static RefPtr<Sprite> create(const Frames& frames, Vec2 at);

    static RefPtr<Sprite> bombAni(Vec2 at, float scale);
    // A scene file of effects.
    static void play(Node& parent, const std::string& file, const std::string& animation, Vec2 at);
    // The racket's lightning, and the line that it burns to where the shuttle will land.
    static void playLightning(Node& parent, Vec2 from, Vec2 landing);
    // A word that rises and fades.
    struct Word {
        int text = 0;
        Color3B colour = {};
        int count = 0;  // behind it, unless there is nothing to count
    };
    static void showWord(Node& parent, const Word& word, Vec2 at);
};
