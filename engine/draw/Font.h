#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "engine/draw/Texture.h"

// A rasterised glyph in the atlas. Lengths are for a text of size 1, from the pen on the baseline, y up.
struct AtlasGlyph {
    RefPtr<Texture> page;
    Rect area;
    Rect texCoords;  // y down
};

// A font listed in the package's "fonts.txt", which also names system fonts. Missing glyphs are taken from the other
// fonts, in the order of that list.
class Font {
public:
    // By its name in "fonts.txt", with or without the folder; an empty or unknown name gives the first font.
    static const Font& find(const std::string& name);

    // Advance width of a character, for a text of size 1.
    float advance(char32_t character) const;
    // Rasterised on first use. `outline` is the full stroke width as a share of the size. Null for blanks.
    const AtlasGlyph* getAtlasGlyph(char32_t character, float size, float outline) const;
    // Called before each frame: clears the atlas if it is full or belongs to an old graphics context. That starts a new
    // generation and invalidates all AtlasGlyph pointers.
    static void clearFullAtlas();
    static int generation();

private:
    struct Glyph {
        uint16_t face;
        uint16_t index;
        float advance;
    };
    const Glyph& glyph(char32_t character) const;

    uint16_t face = 0;
    mutable std::unordered_map<char32_t, Glyph> glyphs;
};
