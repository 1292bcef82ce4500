#pragma once

#include <string>

#include "engine/base/Geometry.h"

// Small helpers that nothing calls at present.
class GameUtils {
public:
    // ---- Texts. Without the blanks on that side, unless there is nothing else.
    static std::string ltrim(const std::string& text);
    static std::string rtrim(const std::string& text);
    // 1,234,567
    static std::string SplitToNumber(int number, int group, const std::string& separator);
    // Of the UTF-8 character that starts with this byte.
    static int bytesOfWord(char lead);
    // Lines of this many wide characters; a Latin one counts half.
    static std::string splitToString(const std::string& text, unsigned width, const std::string& separator);
    // Nobody reads it at a glance; a secret it is not.
    static std::string encode(const std::string& text);
    static std::string decode(const std::string& text);

    // ---- Geometry
    static bool isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius);
    static bool calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point);
    // Whether the point is near the segment, and which point of the line is the nearest.
    static bool calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot);
};
