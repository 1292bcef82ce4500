#pragma once

#include <cstdint>

namespace moon {

// Date and time in the player's time zone.
struct datetime {
    datetime() = default;
    explicit datetime(int64_t seconds) { init(seconds); }
    // From seconds since 1970.
    void init(int64_t seconds);

    int year = 0;
    int month = 0;  // 1 to 12
    int day = 0;    // 1 to 31
    int hour = 0;
    int minute = 0;
    int second = 0;
    int weekday = 0;    // from 0, which is Sunday
    int dayOfYear = 0;  // from 0
    int daysInMonth = 0;
    int dayNumber = 0;  // days since 1970
};

}  // namespace moon
