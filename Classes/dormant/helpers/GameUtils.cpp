/*
 * A collection of static helpers for texts, time, random numbers, files and geometry, which keep
 * no state but the screenshot counter. The functions for the player's files take bare names and
 * turn them into paths with pathOf(). Both ways of breaking text into lines go through
 * wrapLines(), and local times through format().
 */
#include "dormant/helpers/GameUtils.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "core/Helpers.h"
#include "core/KtoFileUtils.h"
#include "core/MultiLanguageUtils.h"
#include "core/WStringUtils.h"
#include "dormant/helpers/CaptureTools.h"
#include "engine/tree/Sprite.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "kit/Numbers.h"

namespace {

constexpr size_t maxPieceLength = 255;
// Shared by encode() and decode(): a text encoded with other values can't be read any more.
constexpr uint8_t key = 0x5A, offset = 17;

// Inserts `separator` after each full line. Stops before the result exceeds `maxBytes`.
std::string wrapLines(const std::string& text, float width, const std::string& separator, size_t maxBytes) {
    std::string wrapped;
    const auto append = [&](const std::string& part) {
        // A part is added whole or not at all, so the limit never cuts a character or a separator
        // in two.
        const bool fits = wrapped.size() + part.size() <= maxBytes;
        if (fits) wrapped += part;
        return fits;
    };
    float filled = 0;
    for (size_t at = 0; at < text.size();) {
        // A line is full as soon as a wide character wouldn't fit. With a width of 5, a line takes
        // five wide characters, or nine ASCII ones, as these fill 4.5.
        const bool isFull = width <= filled + 0.5f;
        // At the end of the text, substr() shortens a character whose last bytes are missing.
        const std::string character = text.substr(at, size_t(GameUtils::bytesOfWord(text[at])));
        if ((isFull && !append(separator)) || !append(character)) break;
        // A character that follows a separator is the first of its line, so counting restarts with
        // it.
        filled = (isFull ? 0 : filled) + (character.size() == 1 ? 0.5f : 1);
        at += character.size();
    }
    return wrapped;
}

// Empty if the time is out of range.
std::string format(const char* pattern, time_t time) {
    std::tm local;
    if (!localtime_r(&time, &local)) return "";
    char text[40];
    return {text, std::strftime(text, sizeof text, pattern, &local)};
}

std::string pathOf(const std::string& name) { return Files::writableFolder() + name; }

// The length of `a` times the distance of `b` from the line along `a`, with a sign for the side; 0
// if they are parallel.
float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

// ---- Numbers and texts

int GameUtils::string2int(const std::string& text) { return numbers::clampTo<int>(numbers::parseInteger(text)); }
std::string GameUtils::float2string(float number) { return numbers::toText(number, 2); }

std::string GameUtils::SplitToNumber(int number, int group, const std::string& separator) {
    std::string text = std::to_string(number);
    if (group < 1) return text;
    // Goes from right to left, so that an insertion doesn't shift the places still to come. For
    // 1234567 in groups of 3, these are 4 and then 1.
    for (int at = int(text.size()) - group; at > 0; at -= group) text.insert(size_t(at), separator);
    return text;
}

std::string GameUtils::lowToUpper(std::string text) {
    WStringUtils::toUpperCase(text);
    return text;
}

std::string GameUtils::ltrim(const std::string& text) {
    const size_t start = text.find_first_not_of(' ');
    return start == std::string::npos ? text : text.substr(start);
}

std::string GameUtils::rtrim(const std::string& text) {
    const size_t last = text.find_last_not_of(' ');
    return last == std::string::npos ? text : text.substr(0, last + 1);
}

// The number of leading one bits is the length: 0xE4 is 11100100 in binary, so 3 bytes. ASCII has
// none, hence the minimum of 1, which also keeps wrapLines() moving forward.
int GameUtils::bytesOfWord(char lead) { return std::max(std::countl_one(uint8_t(lead)), 1); }

void GameUtils::splitToString(const char* src, std::vector<std::string>& out, const char* separator) {
    for (const std::string& piece : split(src, separator)) out.push_back(piece.substr(0, maxPieceLength));
}

void GameUtils::splitToString(const char* src, std::vector<int>& out, const char* separator) {
    for (const std::string& piece : split(src, separator)) out.push_back(string2int(piece));
}

std::string GameUtils::splitToString(const char* src, unsigned width, const char* separator) {
    // The limit npos is never reached, so nothing is truncated.
    return src ? wrapLines(src, float(width), separator, std::string::npos) : "";
}

void GameUtils::splitToString(const char* src, char* dst, int capacity, int width, const char* separator) {
    if (capacity < 1) return;
    // One byte is kept back for the terminating zero.
    const std::string wrapped = wrapLines(src, float(width), separator, size_t(capacity) - 1);
    // Clears the rest of the buffer too, so `dst` must really have room for `capacity` bytes.
    std::fill(std::copy(wrapped.begin(), wrapped.end(), dst), dst + capacity, '\0');
}

std::string GameUtils::encode(std::string text) {
    // "A" is 0x41; the XOR makes it 27, and the subtraction 10.
    for (char& byte : text) byte = char((uint8_t(byte) ^ key) - offset);
    return text;
}

std::string GameUtils::decode(std::string text) {
    // Undoes the steps of encode() in reverse order. The inner cast wraps the sum at 256, for
    // bytes that fell below zero: "Z" is encoded as 0xEF, and 0xEF + 17 wraps to 0, which the XOR
    // turns into "Z" again.
    for (char& byte : text) byte = char(uint8_t(uint8_t(byte) + offset) ^ key);
    return text;
}

std::string GameUtils::getFontName() {
    const bool isChinese = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::Chinese;
    return isChinese ? "fonts/Chinese.ttf" : "fonts/English.ttf";
}

// ---- Time and random numbers

long GameUtils::getTimestamp() { return long(Clock::wall()); }
long long GameUtils::getCurrMillisecond() { return static_cast<long long>(Clock::wall() * 1000); }
std::string GameUtils::time2str(const long& time) { return format("%Y-%m-%d %H:%M:%S", time); }
std::string GameUtils::getCurrDate() { return format("%Y-%m-%d", getTimestamp()); }
std::string GameUtils::getCurrTime() { return format("%H:%M:%S", getTimestamp()); }

// 64-bit arithmetic: the size of the range may exceed an int.
int GameUtils::randomNum(int low, int high) {
    const int64_t count = int64_t(high) - low + 1, drawn = std::rand();
    // From 1 to 6, the count is 6, and a drawn 14 gives 1 + 2 = 3. The count is 0 if `high` is
    // just below `low`; the remainder would then be undefined.
    return int(low + (count == 0 ? drawn : drawn % count));
}

// Scales by 2^-31, for a rand() that goes up to 2^31 - 1. The largest draws round up to 2^31 as a
// float, so `high` itself can come out.
float GameUtils::randomNum(float low, float high) { return low + (high - low) * float(std::rand()) * 0x1p-31f; }

// ---- Files in the player's folder

bool isFileExist(const std::string& name) { return !name.empty() && !Files::read(pathOf(name)).empty(); }

bool copyFile(const std::string& source, const std::string& target) {
    // Only the target is placed in the player's folder; the source is passed on as it is.
    return KtoFileUtils::copyFile_WithFullPath(source, pathOf(target));
}

void GameUtils::deleteFile(const char* name) {
    if (isExistFile(name)) Files::remove(pathOf(name));
}

void GameUtils::renameFile(const std::string& from, const std::string& to) {
    std::error_code error;
    // With `error`, rename() reports a failure there instead of throwing. The result is ignored,
    // so a failed renaming goes unnoticed by the caller.
    if (isFileExist(from)) std::filesystem::rename(pathOf(from), pathOf(to), error);
}

std::string GameUtils::getFileByName(const std::string& name) { return Files::read(pathOf(name)); }

int GameUtils::saveFile(const char* text, const char* name) {
    std::ofstream file(pathOf(name), std::ios::binary | std::ios::app);
    // Flushed before the check below, so that a failure to write the buffered text counts as well.
    file << text << std::flush;
    return file ? 0 : -1;
}

void GameUtils::screenSnapshot() {
    // Starts at 0 with each run of the program, so the names repeat after a restart.
    static int count = 0;
    char name[32];
    std::snprintf(name, sizeof name, "screenshot%02d.png", count++);
    SaveScreenShot(pathOf(name), nullptr);
}

// ---- Geometry and colour

bool GameUtils::isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius) {
    // Circles that just touch count as colliding.
    return one.distance(other) <= oneRadius + otherRadius;
}

bool GameUtils::calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point) {
    const auto [left, right] = std::minmax(a.x, b.x);
    const auto [bottom, top] = std::minmax(a.y, b.y);
    // The cross product is the length of the segment times the distance from its line, so the
    // tolerance shrinks with length: 0.001 for a segment of 100. The bounds then rule out points
    // beyond the ends.
    return std::abs(cross(a - point, b - point)) <= 0.1f && point.x >= left && point.x <= right && point.y >= bottom &&
           point.y <= top;
}

bool GameUtils::calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot) {
    constexpr float maxDistance = 20;
    const Vec2 direction = b - a;
    const float length = direction.length();
    // Dividing by the length turns the cross product into a distance. Equal points have no
    // direction and are rejected before the division. `foot` is left unchanged here.
    if (length == 0 || std::abs(cross(direction, point - a)) / length > maxDistance) return false;
    // The factor is the position along the line, 0 at `a` and 1 at `b`. For a = (0, 0), b = (10,
    // 0) and the point (4, 3), it is 40 / 100, and the foot is (4, 0).
    foot = a + direction * (dot(point - a, direction) / (length * length));
    return calculatePointOnSegment(a, b, foot);
}

void GameUtils::AddColorGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(true);
}

void GameUtils::removeColorGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(false);
}
