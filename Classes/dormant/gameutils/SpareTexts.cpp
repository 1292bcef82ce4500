// Texts that other classes could make.

#include <cinttypes>
#include <cstdio>

#include "NetSystem/connection/NetTimerCenter.h"
#include "core/WStringUtils.h"
#include "ui/base/CommonUtils.h"

void WStringUtils::toLowerCase(std::string& text) {
    for (char& c : text) {
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    }
}

bool WStringUtils::removeCharAtTheEnd(std::string& text, char c) {
    const bool found = text.ends_with(c);
    if (found) text.pop_back();
    return found;
}

bool WStringUtils::removeCharAtTheFirst(std::string& text, char c) {
    const bool found = text.starts_with(c);
    if (found) text.erase(0, 1);
    return found;
}

bool WStringUtils::hasPrefixString(const std::string& text, const std::string& prefix) {
    return text.starts_with(prefix);
}

bool WStringUtils::hasPrefixString_ignoreCase(std::string text, std::string prefix) {
    toUpperCase(text);
    toUpperCase(prefix);
    return hasPrefixString(text, prefix);
}

std::string CommonUtils::getSqlStringFromTesso2dValue(const Value& value) {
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
    for (const char letter : value.toText()) quoted.append(letter == '\'' ? 2 : 1, letter);
    return quoted + "'";
}

std::string NetTimerCenter::getCurrentTimeString() const {
    const auto seconds = int64_t(getTimeSince1970InSeconds());
    char text[64];
    std::snprintf(text, sizeof text, "%02" PRId64 ":%02" PRId64 ":%02" PRId64, seconds / 3600, seconds % 3600 / 60,
                  seconds % 60);
    return text;
}
