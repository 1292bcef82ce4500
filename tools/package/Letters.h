#pragma once

#include <set>
#include <string>
#include <string_view>

using Letters = std::set<char32_t>;

Letters lettersOf(std::string_view text);
// The ideographs of GB 2312, which cover Chinese texts except for a few characters in a thousand.
Letters commonLetters();

// Subsets a face of a font file: keeps only these ideographs and Korean syllables, but all letters of other scripts.
std::string cutFont(const std::string& path, int face, const Letters& letters);
