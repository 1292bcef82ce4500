#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Canvas;
struct AtlasGlyph;

enum class Align : uint8_t { Center, Left, Right };
enum class VAlign : uint8_t { Middle, Top, Bottom };

// Font, colours and layout of a text.
struct TextStyle {
    std::string font;  // its name in "fonts.txt"; empty for the default font
    float size = 24;
    float line = 1.4f;  // line height relative to the size; the baseline lies 0.36 sizes below its middle
    float outline = 0;  // full stroke width, half of it outside of the letters; it doesn't affect the layout
    Color3B outlineColour = Color3B::hex(0x1B2440);
    bool shadow = false;  // 2 to the right and 2 down
    Align align = Align::Center;
    VAlign valign = VAlign::Middle;
    Size area;  // text wraps and shrinks to fit; 0 for a width or height without limit

    bool operator==(const TextStyle&) const = default;
};

// A text laid out in lines. Its size is valid as soon as set() returns.
class TextLayout {
public:
    void set(const std::string& newText, const TextStyle& newStyle);
    const std::string& getText() const { return text; }
    const TextStyle& getStyle() const { return style; }

    // The style's area, or the drawn size where that is 0.
    Size getSize() const;
    Size getDrawnSize() const { return drawn; }

    // Inside a box of this size, whose lower left corner is the origin.
    void draw(Canvas& canvas, const Transform& toWorld, Size box, Color3B colour, float alpha) const;

private:
    struct Line {
        std::u32string letters;
        float width = 0;
    };
    // The position of a character, and its glyphs without and with outline.
    struct PlacedGlyph {
        Vec2 pen;
        const AtlasGlyph *plain, *outlined;
    };
    // Breaks the text into lines; true if one may end inside a word.
    bool wrap(const std::u32string& letters, float maxWidth);
    void balance(const std::u32string& letters);
    bool fits() const;
    void placeGlyphs(Size box) const;

    std::string text;
    TextStyle style;
    float size = 0;  // of the letters as drawn
    std::vector<Line> lines;
    Size drawn;

    // Cache of the glyphs' positions; empty after a change.
    mutable std::vector<PlacedGlyph> placed;
    mutable Size placedIn;
    mutable int generation = 0;
};
