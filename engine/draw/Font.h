#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "engine/draw/Texture.h"

// The shape of a letter on a texture. Lengths are for a text of size 1, from the pen on the baseline, y up.
struct Letter {
    RefPtr<Texture> page;
    Rect area;
    Rect place;  // on the texture, 0 to 1, y running down
};

// One of the fonts that the package lists in "fonts.txt", where rare letters stand for files of the machine. What it
// lacks is taken from the others, in that order.
class Font {
public:
    // By the name in that list; an empty or unknown one gives the first font.
    static const Font& find(const std::string& name);

    // How far the pen moves on, for a text of size 1.
    float advance(char32_t letter) const;
    // With a line around it of this full width in sizes, or without. Null for blanks.
    const Letter* letter(char32_t letter, float size, float outline) const;
    // Once a picture: forgets all letters when there are too many. Pointers of another generation are dead.
    static void makeRoom();
    static int generation();

private:
    struct Glyph {
        uint16_t face;
        uint16_t index;
        float advance;
    };
    const Glyph& glyph(char32_t letter) const;

    uint16_t face = 0;
    mutable std::unordered_map<char32_t, Glyph> glyphs;
};
