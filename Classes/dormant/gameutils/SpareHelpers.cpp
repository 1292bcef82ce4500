/*
 * Converts numbers, days, texts and prices, and reaches files in the writable folder. The
 * conversions keep no state and need no order of calls. w2c() and c2w() follow the locale that the
 * process has set, while WStrToUTF8() builds its bytes by hand and doesn't depend on it.
 */
#include "dormant/gameutils/SpareHelpers.h"

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <cwchar>
#include <utility>

#include "NetSystem/connection/NetTimerCenter.h"
#include "core/Helpers.h"
#include "core/KtoFileUtils.h"
#include "core/datetime.h"
#include "engine/loop/Scheduler.h"
#include "kit/Files.h"
#include "kit/Numbers.h"

int getFixedInt(float number) { return numbers::cutTo<int>(std::round(number)); }

std::string llToString(long long number) { return std::to_string(number); }

std::string BoolToString(bool value) { return value ? "TRUE" : "FALSE"; }

// ---- Days

bool isNextDay(const std::string& one, const std::string& other) {
    // Compares day numbers and not a span of hours. The same day gives 0 and the reverse order -1,
    // so both are false.
    return moon::datetime(stringToLL(other)).dayNumber - moon::datetime(stringToLL(one)).dayNumber == 1;
}

long long getFixedTime(long long time) {
    constexpr int earliest = 8;
    const time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    // From eight o'clock on the time comes back untouched. Before that just the hour is replaced:
    // 03:20:10 becomes 08:20:10 of the same day.
    if (local.tm_hour >= earliest) return time;
    local.tm_hour = earliest;
    local.tm_isdst = -1;  // the clocks may change in between
    return mktime(&local);
}

void pauseServerClock() { Scheduler::In().pauseTarget(NetTimerCenter::getInstance()); }

// ---- Texts

std::string w2c(const wchar_t* text) {
    if (!text) return {};
    // MB_CUR_MAX is the most bytes that one character takes in the current locale, so this is room
    // for the longest result; the surplus is cut off below.
    std::string narrow(std::wcslen(text) * MB_CUR_MAX, '\0');
    const size_t length = std::wcstombs(narrow.data(), text, narrow.size());
    // wcstombs() returns size_t(-1) for a character that the locale can't express, which must be
    // caught before it serves as a length.
    return length == size_t(-1) ? "" : narrow.substr(0, length);
}

std::wstring c2w(const char* text) {
    if (!text) return {};
    // A wide character comes from at least one byte, so the number of bytes is room enough.
    std::wstring wide(std::strlen(text), L'\0');
    const size_t length = std::mbstowcs(wide.data(), text, wide.size());
    return length == size_t(-1) ? L"" : wide.substr(0, length);
}

std::string WStrToUTF8(const std::wstring& text) {
    std::string bytes;
    for (const wchar_t c : text) {
        const auto code = uint32_t(c);
        // Adds a continuation byte: the bits 10, then six bits of the code. For 0x20AC the lead
        // byte is E2, next(6) adds 82 and next(0) adds AC.
        const auto next = [&](int shift) { bytes += char(0x80 | (code >> shift & 0x3F)); };
        if (code < 0x80) {
            bytes += char(code);
        } else if (code < 0x800) {
            bytes += char(0xC0 | code >> 6);
            next(0);
        } else if (code < 0x10000) {
            bytes += char(0xE0 | code >> 12);
            next(6);
            next(0);
        } else if (code < 0x110000) {
            bytes += char(0xF0 | code >> 18);
            next(12);
            next(6);
            next(0);
        } else {
            bytes += '?';
        }
    }
    return bytes;
}

std::string getPrice(const std::string& dollarPrice) {
    constexpr std::pair<const char*, const char*> prices[] = {
        {"0.99", "Rp3999"},  {"1.99", "Rp7999"},  {"2.99", "Rp11999"}, {"3.99", "Rp15999"},
        {"4.99", "Rp19999"}, {"6.99", "Rp27999"}, {"9.99", "Rp39999"}, {"19.99", "Rp79999"},
    };
    // The texts must match exactly; whatever isn't in the table, even an empty text, gets the
    // price at the end.
    for (const auto& [dollars, rupiahs] : prices) {
        if (dollarPrice == dollars) return rupiahs;
    }
    return "Rp199999";
}

// ---- All else

bool isFileExist(const std::string& name) {
    // An empty name would leave just the folder's own path, so it is turned down before reading.
    return !name.empty() && !Files::read(Files::writableFolder() + name).empty();
}

bool copyFile(const std::string& source, const std::string& target) {
    // The source is taken as a full path, the target as relative to the writable folder.
    return KtoFileUtils::copyFile_WithFullPath(source, Files::writableFolder() + target);
}
