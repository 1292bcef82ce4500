#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Canvas;
struct Letter;

enum class Align : uint8_t { Center, Left, Right };
enum class VAlign : uint8_t { Middle, Top, Bottom };

// How a text looks. Two texts with equal styles share their letters.
struct TextStyle {
    std::string font;  // a file of the package; empty for the default font
    float size = 24;
    float line = 1.4f;  // height of a line in sizes; the baseline lies 0.36 sizes below its middle
    float outline = 0;  // full width of the line around the letters, half of which shows; it takes no room
    Color3B outlineColour = Color3B::hex(0x1B2440);
    bool shadow = false;  // 2 to the right and 2 down
    Align align = Align::Center;
    VAlign valign = VAlign::Middle;
    Size area;  // wraps inside, and shrinks to fit; width 0: as wide as the text, height 0: as high as it needs

    bool operator==(const TextStyle&) const = default;
};

// A text laid out in lines. Its size is right as soon as it is set.
class Words {
public:
    void set(const std::string& newText, const TextStyle& newStyle);
    const std::string& getText() const { return text; }
    const TextStyle& getStyle() const { return style; }

    // The area where one is given, else the drawn size.
    Size getSize() const;
    Size getDrawnSize() const { return drawn; }

    // Inside a box of this size, whose lower left corner is the origin.
    void draw(Canvas& canvas, const Transform& toWorld, Size box, Color3B colour, float alpha) const;

private:
    struct Line {
        std::u32string letters;
        float width = 0;
    };
    // A letter where it is drawn, without and with its outline.
    struct Placed {
        Vec2 pen;
        const Letter *plain, *outlined;
    };
    // Breaks the lines, and tells whether one ends within a word.
    bool wrap(const std::u32string& letters, float room);
    void balance(const std::u32string& letters);
    bool fits() const;
    void place(Size box) const;

    std::string text;
    TextStyle style;
    float size = 0;  // of the letters as drawn
    std::vector<Line> lines;
    Size drawn;

    // What was drawn last; empty when something has changed since.
    mutable std::vector<Placed> placed;
    mutable Size placedIn;
    mutable int generation = 0;
};
