/*
 * Converts numbers, prices and SQL values to text, and splits, trims and recodes strings. The
 * functions keep no state; those that trim or change case work on the caller's string in place,
 * while the others return a new one.
 */
#include "dormant/helpers/Texts.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <cwchar>

#include "core/WStringUtils.h"
#include "kit/Numbers.h"

// ---- Numbers and values

int getFixedInt(float number) { return numbers::truncateTo<int>(std::round(number)); }

std::string getSqlStringFromTesso2dValue(const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Byte:
        case Value::Kind::Int:
        case Value::Kind::Bool: return std::to_string(value.toInt());
        case Value::Kind::Unsigned: return std::to_string(value.toUnsigned());
        case Value::Kind::Float:
        // Written with six decimals: 0.5 becomes 0.500000.
        case Value::Kind::Double: return std::to_string(value.toFloat());
        case Value::Kind::Text: break;
        default: return {};
    }
    std::string quoted = "'";
    // Doubles each single quote, as SQL requires within a literal: it's becomes 'it''s'.
    for (const char letter : value.toText()) quoted.append(letter == '\'' ? 2 : 1, letter);
    return quoted + "'";
}

std::string getPrice(const std::string& dollarPrice) {
    constexpr std::pair<const char*, const char*> prices[] = {
        {"0.99", "Rp3999"},  {"1.99", "Rp7999"},  {"2.99", "Rp11999"}, {"3.99", "Rp15999"},
        {"4.99", "Rp19999"}, {"6.99", "Rp27999"}, {"9.99", "Rp39999"}, {"19.99", "Rp79999"},
    };
    for (const auto& [dollars, rupiahs] : prices) {
        // Compares texts, not amounts, so "0.990" isn't found and gets the price for unknown ones.
        if (dollarPrice == dollars) return rupiahs;
    }
    return "Rp199999";
}

// ---- Splitting and trimming

std::vector<std::string> splitWithoutEmpty(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    size_t start = 0;
    // Skips a whole run of separators at once, which is why no empty pieces arise: ",a,,b" gives
    // "a" and "b".
    while ((start = text.find_first_not_of(separator, start)) != std::string::npos) {
        // Without a further separator, find() returns npos, and the piece ends with the text.
        const size_t end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end;
    }
    return pieces;
}

void toLowerCase(std::string& text) {
    for (char& c : text) {
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    }
}

bool removeCharAtTheEnd(std::string& text, char c) {
    // False for an empty text, so pop_back() always has a character to remove.
    const bool found = text.ends_with(c);
    if (found) text.pop_back();
    return found;
}

bool removeCharAtTheFirst(std::string& text, char c) {
    const bool found = text.starts_with(c);
    if (found) text.erase(0, 1);
    return found;
}

bool hasPrefixString_ignoreCase(std::string text, std::string prefix) {
    // Both parameters are copies, so the caller's strings keep their case. An empty prefix always
    // matches.
    WStringUtils::toUpperCase(text);
    WStringUtils::toUpperCase(prefix);
    return text.starts_with(prefix);
}

// ---- Wide characters

std::string w2c(const wchar_t* text) {
    if (!text) return {};
    // MB_CUR_MAX is the most bytes that a character takes in the current locale, so the result
    // always fits.
    std::string narrow(std::wcslen(text) * MB_CUR_MAX, '\0');
    const size_t length = std::wcstombs(narrow.data(), text, narrow.size());
    return length == size_t(-1) ? "" : narrow.substr(0, length);
}

std::wstring c2w(const char* text) {
    if (!text) return {};
    // Each wide character comes from at least one byte, so the number of bytes is enough room.
    std::wstring wide(std::strlen(text), L'\0');
    const size_t length = std::mbstowcs(wide.data(), text, wide.size());
    return length == size_t(-1) ? L"" : wide.substr(0, length);
}

std::string WStrToUTF8(const std::wstring& text) {
    constexpr uint8_t marks[] = {0, 0xC0, 0xE0, 0xF0};  // of the first byte, by the number of continuation bytes
    std::string bytes;
    for (const wchar_t c : text) {
        const uint32_t code = uint32_t(c) < 0x110000 ? uint32_t(c) : '?';
        int left = code < 0x80 ? 0 : code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        // The first byte holds the topmost bits, and each continuation byte six more. 0xE9 needs
        // one continuation byte: 0xC0 | 3 is 0xC3, and 0x80 | 0x29 is 0xA9.
        bytes += char(marks[left] | code >> 6 * left);
        while (left-- > 0) bytes += char(0x80 | (code >> 6 * left & 0x3F));
    }
    return bytes;
}
