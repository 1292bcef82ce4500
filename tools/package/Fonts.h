#pragma once

#include <string>
#include <vector>

#include "tools/package/Package.h"
#include "tools/package/Sources.h"

// A line of fonts.txt: the name that the game uses, and the system's font that it stands for.
struct Font {
    std::string name, fullName;
};
std::vector<Font> fontsOf(const Sources& sources);

// Words in a drawing may only use these fonts, or they would look different on every machine.
void checkWords(const Source& svg, const std::vector<Font>& fonts, Output& output);
