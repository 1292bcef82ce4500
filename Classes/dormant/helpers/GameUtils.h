#pragma once

#include <map>
#include <string>
#include <vector>

#include "dormant/helpers/Texts.h"
#include "engine/base/Geometry.h"

class Sprite;

// Whether the player's folder has such a file with anything in it.
bool isFileExist(const std::string& name);
// Into the player's folder, from wherever the game finds it.
bool copyFile(const std::string& source, const std::string& target);

// A box of small tools. The game has its own where it needs them: core/Helpers.h, and what lies in kit.
class GameUtils {
public:
    // ---- Numbers and texts
    // The number at the start of the text, 0 without one.
    static int string2int(const std::string& text);
    static std::string int2string(int number) { return std::to_string(number); }
    static std::string llong2string(long long number) { return std::to_string(number); }
    static std::string float2string(float number);  // 1.50
    // 1,234,567
    static std::string SplitToNumber(int number, int group, const std::string& separator);
    // Latin letters only.
    static std::string lowToUpper(std::string text);
    // Without the blanks on that side, unless there is nothing else.
    static std::string ltrim(const std::string& text);
    static std::string rtrim(const std::string& text);
    // Of the UTF-8 character that starts with this byte.
    static int bytesOfWord(char lead);
    static std::string WStrToUTF8(const std::wstring& text) { return ::WStrToUTF8(text); }

    // Adds the pieces between the separators, each no longer than 255 bytes.
    static void splitToString(const char* src, std::vector<std::string>& out, const char* separator);
    static void splitToString(const char* src, std::vector<int>& out, const char* separator);
    // Lines of this many wide characters; a Latin one counts half.
    static std::string splitToString(const char* src, unsigned width, const char* separator);
    // The same into a buffer, as far as it has room for whole characters and marks.
    static void splitToString(const char* src, char* dst, int capacity, int width, const char* mark);

    // Nobody reads it at a glance; a secret it is not.
    static std::string encode(std::string text);
    static std::string decode(std::string text);
    // Nothing is kept as JSON yet.
    static std::map<int, int> parseJson(int, const std::string&) { return {}; }
    static std::string serializeJson(const std::map<int, int>&) { return ""; }
    static void showDebugInfo(const char* /*format*/, ...) {}
    // For the language that the player reads.
    static std::string getFontName();

    // ---- Time and chance
    static long getTimestamp();
    static long long getCurrMillisecond();
    // 2024-10-04 00:00:30, by the player's clock, and its two parts for now
    static std::string time2str(const long& time);
    static std::string getCurrDate();
    static std::string getCurrTime();
    // Both ends may come.
    static int randomNum(int low, int high);
    static float randomNum(float low, float high);

    // ---- Files in the player's folder
    static bool isExistFile(const char* name) { return name && isFileExist(name); }
    static void copyFile(const char* name) { copyFile(name, name); }
    static void copyFile(const char* source, const char* target) { ::copyFile(source, target); }
    static void deleteFile(const char* name);
    static void renameFile(const std::string& from, const std::string& to);
    static std::string getFileByName(const std::string& name);
    // Adds to its end. 0, or -1 when it can't be written.
    static int saveFile(const char* text, const char* name);
    // What the player sees, as "screenshot00.png" and so on.
    static void screenSnapshot();

    // ---- Geometry and colour
    static bool isIntersect(const Rect& one, const Rect& other) { return one.intersects(other); }
    static bool isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius);
    static bool calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point);
    // Whether the point is near the segment, and which point of the line is the nearest.
    static bool calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot);
    static void AddColorGray(Sprite* sprite);
    static void removeColorGray(Sprite* sprite);
};
