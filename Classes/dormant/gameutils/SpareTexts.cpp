/*
 * Cuts and compares texts, writes a Value as an SQL literal and prints the server's clock.
 * toLowerCase() and the two remove functions change the caller's text in place; the others leave
 * theirs alone.
 */
#include "dormant/gameutils/SpareTexts.h"

#include <algorithm>
#include <cinttypes>
#include <cstdio>

#include "NetSystem/connection/NetTimerCenter.h"
#include "core/WStringUtils.h"

std::vector<std::string> splitWithoutEmpty(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    size_t start = 0;
    // Jumps over separators in a row and at both ends: ",a,,b," cut at ',' gives "a" and "b".
    while ((start = text.find_first_not_of(separator, start)) != std::string::npos) {
        // After the last separator find() returns npos, which min() turns into the end of the
        // text.
        const size_t end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end;
    }
    return pieces;
}

void toLowerCase(std::string& text) {
    for (char& c : text) {
        // Bytes outside A to Z stay as they are, among them those of longer UTF-8 characters.
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    }
}

bool removeCharAtTheEnd(std::string& text, char c) {
    const bool found = text.ends_with(c);
    if (found) text.pop_back();
    return found;
}

bool removeCharAtTheFirst(std::string& text, char c) {
    const bool found = text.starts_with(c);
    if (found) text.erase(0, 1);
    return found;
}

// Takes copies, since both texts are turned into capitals for the comparison.
bool hasPrefixString_ignoreCase(std::string text, std::string prefix) {
    WStringUtils::toUpperCase(text);
    WStringUtils::toUpperCase(prefix);
    return text.starts_with(prefix);
}

std::string getSqlStringFromTesso2dValue(const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Byte:
        case Value::Kind::Int:
        case Value::Kind::Bool: return std::to_string(value.toInt());
        case Value::Kind::Unsigned: return std::to_string(value.toUnsigned());
        case Value::Kind::Float:
        case Value::Kind::Double: return std::to_string(value.toFloat());
        case Value::Kind::Text: break;
        default: return {};
    }
    std::string quoted = "'";
    // SQL writes a quote within a text twice: O'Neil becomes 'O''Neil'.
    for (const char letter : value.toText()) quoted.append(letter == '\'' ? 2 : 1, letter);
    return quoted + "'";
}

std::string getCurrentTimeString() {
    const auto seconds = int64_t(NetTimerCenter::getInstance()->getTimeSince1970InSeconds());
    char text[64];
    // The hours aren't reduced to a day: 90061 seconds give 25:01:01.
    std::snprintf(text, sizeof text, "%02" PRId64 ":%02" PRId64 ":%02" PRId64, seconds / 3600, seconds % 3600 / 60,
                  seconds % 60);
    return text;
}
