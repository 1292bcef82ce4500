#pragma once

#include <set>
#include <string>
#include <string_view>

using Characters = std::set<char32_t>;

Characters charactersOf(std::string_view text);
// The ideographs of GB 2312, which cover Chinese texts except for a few characters in a thousand.
Characters commonIdeographs();

// Subsets a face of a font file: removes all ideographs and Korean syllables except these, and keeps all other
// characters.
std::string subsetFont(const std::string& path, int faceIndex, const Characters& characters);
