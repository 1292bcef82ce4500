#pragma once

#include <set>
#include <string>
#include <string_view>

using Letters = std::set<char32_t>;

Letters lettersOf(std::string_view text);
// The ideographs of GB 2312: all but a few of a thousand that are written in Chinese.
Letters commonLetters();

// A face of a font file with the same shapes, but no more ideographs and syllables than these. Other scripts stay
// whole.
std::string cutFont(const std::string& path, int face, const Letters& letters);
