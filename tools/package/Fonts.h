#pragma once

#include <string>
#include <vector>

#include "tools/package/Package.h"
#include "tools/package/Sources.h"

// A line of fonts.txt: the name that the game uses, and the system's font that it stands for. A large font is cut to
// its "common" ideographs, or to those of the "texts". A path in place of the font is a file, and the face in it, that
// the game itself looks for: where it is there, rare letters come from it.
struct Font {
    std::string name, fullName, kept;
};
std::vector<Font> fontsOf(const Sources& sources);

// Words in a drawing may only use these fonts, or they would look different on every machine.
void checkWords(const Source& svg, const std::vector<Font>& fonts, Output& output);
