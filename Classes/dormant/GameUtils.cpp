/*
 * Helpers for text and plane geometry that keep no state and work on their arguments alone. The
 * text functions return changed copies and go by bytes, with bytesOfWord() telling splitToString()
 * where a UTF-8 character ends. The geometry builds on cross and dot products.
 */
#include "dormant/GameUtils.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace {

constexpr uint8_t key = 0x5A, offset = 17;

float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

std::string GameUtils::ltrim(const std::string& text) {
    // Only the space counts as blank; tabs and line breaks stay.
    const size_t start = text.find_first_not_of(' ');
    return start == std::string::npos ? text : text.substr(start);
}

std::string GameUtils::rtrim(const std::string& text) {
    const size_t last = text.find_last_not_of(' ');
    return last == std::string::npos ? text : text.substr(0, last + 1);
}

std::string GameUtils::SplitToNumber(int number, int group, const std::string& separator) {
    std::string text = std::to_string(number);
    if (group < 1) return text;
    // Goes from right to left, so insertions don't shift the places still to come. "123456" in
    // threes gets one at 3 and stops at 0, without a leading separator.
    for (int at = int(text.size()) - group; at > 0; at -= group) text.insert(size_t(at), separator);
    return text;
}

int GameUtils::bytesOfWord(char lead) {
    // The leading one bits give the length: 0xE4 is 11100100, so 3 bytes. ASCII has none and
    // counts as 1, which also keeps the caller's loop moving.
    const int ones = std::countl_one(uint8_t(lead));
    return std::max(ones, 1);
}

std::string GameUtils::splitToString(const std::string& text, unsigned width, const std::string& separator) {
    std::string lines;
    float filled = 0;
    for (size_t at = 0; at < text.size();) {
        // Breaks as soon as half a place or less is left, so a wide character can't stick out.
        // With width 2, three Latin letters fill 1.5 and end the line.
        if (float(width) <= filled + 0.5f) {
            lines += separator;
            filled = 0;
        }
        const size_t length = size_t(bytesOfWord(text[at]));
        lines += text.substr(at, length);
        filled += length == 1 ? 0.5f : 1;
        at += length;
    }
    return lines;
}

std::string GameUtils::encode(const std::string& text) {
    std::string code = text;
    // decode() undoes the two steps in reverse order: 'A' is 0x41, the XOR gives 27, less 17 is
    // 10; back again, 10 + 17 = 27, and the XOR gives 0x41.
    for (char& byte : code) byte = char((uint8_t(byte) ^ key) - offset);
    return code;
}

std::string GameUtils::decode(const std::string& text) {
    std::string plain = text;
    for (char& byte : plain) byte = char(uint8_t(uint8_t(byte) + offset) ^ key);
    return plain;
}

bool GameUtils::isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius) {
    return one.distance(other) <= oneRadius + otherRadius;
}

bool GameUtils::calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point) {
    const auto [left, right] = std::minmax(a.x, b.x);
    const auto [bottom, top] = std::minmax(a.y, b.y);
    // The cross product is distance times length, so the tolerance narrows with length: 0.001 for
    // a segment of 100.
    return std::abs(cross(a - point, b - point)) <= 0.1f && point.x >= left && point.x <= right && point.y >= bottom &&
           point.y <= top;
}

bool GameUtils::calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot) {
    constexpr float farthest = 20;
    const Vec2 way = b - a;
    const float length = way.length();
    // The length is tested first, as it is divided by here and below.
    if (length == 0 || std::abs(cross(way, point - a)) / length > farthest) return false;
    // Projects the point onto the line: for (0, 0) to (10, 0), the point (4, 3) gives (4, 0). From
    // (14, 3) it sets (14, 0) and returns false, as that lies past the end.
    foot = a + way * (dot(point - a, way) / (length * length));
    return calculatePointOnSegment(a, b, foot);
}
