#pragma once

#include <map>
#include <string>
#include <vector>

#include "dormant/helpers/Texts.h"
#include "engine/base/Geometry.h"

class Sprite;

// Whether the player's folder has a file of this name that isn't empty.
bool isFileExist(const std::string& name);
// Copies a file from the game's search paths to the player's folder.
bool copyFile(const std::string& source, const std::string& target);

// Small utility functions. The game uses those of core/Helpers.h and kit instead.
class GameUtils {
public:
    // ---- Numbers and texts
    // The number at the start of the text, 0 without one.
    static int string2int(const std::string& text);
    static std::string int2string(int number) { return std::to_string(number); }
    static std::string llong2string(long long number) { return std::to_string(number); }
    static std::string float2string(float number);  // 1.50
    // Separates groups of digits: 1,234,567.
    static std::string SplitToNumber(int number, int group, const std::string& separator);
    // Only changes the letters a to z.
    static std::string lowToUpper(std::string text);
    // Trim spaces on one side; a text of spaces only stays as it is.
    static std::string ltrim(const std::string& text);
    static std::string rtrim(const std::string& text);
    // Length of the UTF-8 character that starts with this byte.
    static int bytesOfWord(char lead);
    static std::string WStrToUTF8(const std::wstring& text) { return ::WStrToUTF8(text); }

    // Appends the pieces between the separators to `out`, each cut to 255 bytes.
    static void splitToString(const char* src, std::vector<std::string>& out, const char* separator);
    static void splitToString(const char* src, std::vector<int>& out, const char* separator);
    // Breaks the text into lines of at most this many wide characters; ASCII characters count half.
    static std::string splitToString(const char* src, unsigned width, const char* separator);
    // Writes the same to a buffer, truncated before the first character or separator that doesn't fit.
    static void splitToString(const char* src, char* dst, int capacity, int width, const char* separator);

    // Obfuscation, not encryption.
    static std::string encode(std::string text);
    static std::string decode(std::string text);
    // Stubs without an implementation.
    static std::map<int, int> parseJson(int, const std::string&) { return {}; }
    static std::string serializeJson(const std::map<int, int>&) { return ""; }
    static void showDebugInfo(const char* /*format*/, ...) {}
    // Font file for the current language.
    static std::string getFontName();

    // ---- Time and random numbers
    static long getTimestamp();
    static long long getCurrMillisecond();
    // A time in the device's time zone: 2024-10-04 00:00:30.
    static std::string time2str(const long& time);
    // The current date and the current time, in the same format.
    static std::string getCurrDate();
    static std::string getCurrTime();
    // Both bounds are inclusive.
    static int randomNum(int low, int high);
    static float randomNum(float low, float high);

    // ---- Files in the player's folder
    static bool isExistFile(const char* name) { return name && isFileExist(name); }
    static void copyFile(const char* name) { copyFile(name, name); }
    static void copyFile(const char* source, const char* target) { ::copyFile(source, target); }
    static void deleteFile(const char* name);
    static void renameFile(const std::string& from, const std::string& to);
    static std::string getFileByName(const std::string& name);
    // Appends to the file. Returns 0, or -1 on failure.
    static int saveFile(const char* text, const char* name);
    // Saves a screenshot as "screenshot00.png", "screenshot01.png" and so on.
    static void screenSnapshot();

    // ---- Geometry and colour
    static bool isIntersect(const Rect& one, const Rect& other) { return one.intersects(other); }
    static bool isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius);
    static bool calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point);
    // Projects the point onto the line through `a` and `b`. True if the result, `foot`, is between them, and the point
    // is at most 20 away.
    static bool calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot);
    static void AddColorGray(Sprite* sprite);
    static void removeColorGray(Sprite* sprite);
};
