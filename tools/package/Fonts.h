#pragma once

#include <string>
#include <vector>

#include "tools/package/Package.h"
#include "tools/package/Sources.h"

// A line of fonts.txt: the game's name of a font, and the system font to package. `subset` reduces a large font to the
// characters in the game's "texts", or to these and the "common" ideographs. A path instead of a font name isn't
// packaged: it is a fallback for rare characters, which the game opens if the system has it.
struct Font {
    std::string name, fullName, subset;
};
std::vector<Font> fontsOf(const Sources& sources);

// Texts in a picture may only use these fonts: others would look different on every machine.
void checkFonts(const Source& svg, const std::vector<Font>& fonts, Output& output);
