/*
 * Converts numbers and letters, cuts texts into pieces or lines, and scrambles them. Both forms of
 * splitToString() that take a width rest on markLines(), which walks through UTF-8 by the lengths
 * from bytesOfWord(). The two that fill a vector cut at separators and append, so what the caller
 * had in it stays. encode() and decode() share one key and offset and undo each other.
 */
#include <algorithm>
#include <bit>

#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/WStringUtils.h"
#include "dormant/gameutils/GameUtils.h"
#include "dormant/gameutils/SpareHelpers.h"
#include "kit/Numbers.h"

namespace {

constexpr size_t longestPiece = 255;
// encode() and decode() must use the same pair: text scrambled with other values doesn't come
// back.
constexpr uint8_t key = 0x5A, offset = 17;

// A mark stands wherever a line is full. What would go beyond `most` bytes is left out.
std::string markLines(const std::string& text, float width, const std::string& mark, size_t most) {
    std::string marked;
    const auto append = [&](const std::string& part) {
        const bool fits = marked.size() + part.size() <= most;
        if (fits) marked += part;
        return fits;
    };
    float filled = 0;
    for (size_t at = 0; at < text.size();) {
        // A character of one byte is half a unit wide, a longer one a whole unit. A line is full
        // when half a unit or less is left, so a width of 2 takes two wide characters or three
        // narrow ones: at 1.5, 2 <= 1.5 + 0.5 holds.
        const bool isFull = width <= filled + 0.5f;
        const std::string character = text.substr(at, size_t(GameUtils::bytesOfWord(text[at])));
        // The mark is set just before the next character, so a text that ends with a full line
        // gets none behind it. Stopping at the first part that doesn't fit keeps characters whole.
        if ((isFull && !append(mark)) || !append(character)) break;
        filled = (isFull ? 0 : filled) + (character.size() == 1 ? 0.5f : 1);
        at += character.size();
    }
    return marked;
}

}  // namespace

// ---- Numbers

int GameUtils::string2int(const std::string& text) { return numbers::clampTo<int>(numbers::wholeFromText(text)); }
std::string GameUtils::int2string(int number) { return std::to_string(number); }
std::string GameUtils::llong2string(long long number) { return std::to_string(number); }
std::string GameUtils::float2string(float number) { return numbers::toText(number, 2); }

std::string GameUtils::SplitToNumber(int number, int group, const std::string& separator) {
    std::string text = std::to_string(number);
    // With a group of 0 the loop below would never end.
    if (group < 1) return text;
    // Works from the right, so that an insertion doesn't shift the places still to come: 1234567
    // in groups of 3 is cut at 4, then at 1, and becomes "1,234,567".
    for (int at = int(text.size()) - group; at > 0; at -= group) text.insert(size_t(at), separator);
    return text;
}

// ---- Letters

std::string GameUtils::lowToUpper(const std::string& text) {
    std::string upper = text;
    WStringUtils::toUpperCase(upper);
    return upper;
}

std::string GameUtils::ltrim(const std::string& text) {
    const size_t start = text.find_first_not_of(' ');
    return start == std::string::npos ? text : text.substr(start);
}

std::string GameUtils::rtrim(const std::string& text) {
    const size_t last = text.find_last_not_of(' ');
    return last == std::string::npos ? text : text.substr(0, last + 1);
}

// The leading one bits of a UTF-8 lead byte tell the length: 0xE4 is 11100100, so three bytes.
// ASCII has none and counts as one, which also keeps markLines() moving on.
int GameUtils::bytesOfWord(char lead) { return std::max(std::countl_one(uint8_t(lead)), 1); }

// The colons reach the free function; without them this method would call itself endlessly.
std::string GameUtils::WStrToUTF8(const std::wstring& text) { return ::WStrToUTF8(text); }

std::string GameUtils::getFontName() {
    const bool isChinese = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::Chinese;
    return isChinese ? "fonts/Chinese.ttf" : "fonts/English.ttf";
}

// ---- Pieces and lines

void GameUtils::splitToString(const char* src, std::vector<std::string>& out, const char* separator) {
    for (const std::string& piece : split(src, separator)) out.push_back(piece.substr(0, longestPiece));
}

void GameUtils::splitToString(const char* src, std::vector<int>& out, const char* separator) {
    for (const std::string& piece : split(src, separator)) out.push_back(string2int(piece));
}

std::string GameUtils::splitToString(const char* src, unsigned width, const char* separator) {
    return src ? markLines(src, float(width), separator, std::string::npos) : "";
}

void GameUtils::splitToString(const char* src, char* dst, int capacity, int width, const char* mark) {
    // Without room for even the closing zero dst isn't touched, and a capacity of 0 can't wrap
    // round to a huge size below.
    if (capacity < 1) return;
    // One byte is kept for the closing zero: a capacity of 8 leaves 7 for text and marks.
    const std::string marked = markLines(src, float(width), mark, size_t(capacity) - 1);
    // Zeros fill all the rest, so dst must really have `capacity` bytes.
    std::fill(std::copy(marked.begin(), marked.end(), dst), dst + capacity, '\0');
}

// ---- Scrambled

std::string GameUtils::encode(const std::string& text) {
    std::string code = text;
    // First XOR, then the subtraction: 'A' is 0x41, becomes 0x1B and then 0x0A. The result may
    // hold any byte, even zero, so it must be handled by its length.
    for (char& byte : code) byte = char((uint8_t(byte) ^ key) - offset);
    return code;
}

std::string GameUtils::decode(const std::string& text) {
    std::string plain = text;
    // The same steps backwards: 0x0A plus 17 is 0x1B, and XOR makes it 0x41 again. Both directions
    // wrap within a byte, so each value survives.
    for (char& byte : plain) byte = char(uint8_t(uint8_t(byte) + offset) ^ key);
    return plain;
}
