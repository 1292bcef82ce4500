/*
 * Splits a timestamp into local calendar fields.
 */
#include "core/datetime.h"

#include <chrono>
#include <ctime>

void moon::datetime::init(int64_t seconds) {
    using namespace std::chrono;
    const time_t time = seconds;
    std::tm local{};
    localtime_r(&time, &local);

    // The C library counts years from 1900 and months from 0.
    year = local.tm_year + 1900;
    month = local.tm_mon + 1;
    day = local.tm_mday;
    hour = local.tm_hour;
    minute = local.tm_min;
    second = local.tm_sec;
    weekday = local.tm_wday;
    dayOfYear = local.tm_yday;
    // The month's last day is its length: 29 for February 2024.
    daysInMonth = int(unsigned((std::chrono::year(year) / month / last).day()));
    // The zone's offset makes the number change at local midnight: at UTC+2, 23:00 UTC already
    // belongs to the next day.
    dayNumber = int(floor<days>(std::chrono::seconds(seconds + local.tm_gmtoff)).count());
}
