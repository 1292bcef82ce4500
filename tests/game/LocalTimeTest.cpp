// Rules that depend on the player's local date and time.

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/host/PlayReminders.h"
#include "core/Helpers.h"
#include "core/datetime.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "progress/DailyReset.h"
#include "tests/support/Paths.h"

namespace {

// Sets the local time zone, and converts local times to seconds since 1970.
class LocalTime : public testing::Test {
protected:
    // Runs before each test. India is five and a half hours ahead of UTC, so a local day starts at
    // 18:30 UTC, and code that splits days in UTC gives different answers here.
    LocalTime() {
        setZone("Asia/Kolkata");  // UTC+5:30
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    }
    // TZ belongs to the whole process, so it must not stay changed for tests that run later.
    ~LocalTime() override { setZone("UTC"); }

    static void setZone(const char* zone) {
        setenv("TZ", zone, 1);
        // Makes the C library read TZ again; setenv alone doesn't promise that later conversions
        // use the new zone.
        tzset();
    }
    static int timeOf(int year, int month, int day, int hour, int minute = 0, int second = 0) {
        // tm counts months from 0 and years from 1900: March 2024 is month 2 of year 124. With
        // tm_isdst at -1, mktime finds out itself whether summer time applies.
        std::tm time{.tm_sec = second,
                     .tm_min = minute,
                     .tm_hour = hour,
                     .tm_mday = day,
                     .tm_mon = month - 1,
                     .tm_year = year - 1900,
                     .tm_isdst = -1};
        return int(mktime(&time));
    }
};

}  // namespace

TEST_F(LocalTime, DaysChangeAtLocalMidnight) {
    // The answer must depend on the calendar date alone: one second across midnight is another
    // day, nearly 24 hours can be the same day, and the order of the two times doesn't matter.
    const struct {
        int one, other;
        bool sameDay;
    } cases[] = {
        {timeOf(2024, 2, 29, 0), timeOf(2024, 2, 29, 23, 59, 59), true},
        {timeOf(2024, 2, 29, 23, 59, 59), timeOf(2024, 3, 1, 0), false},
        {timeOf(2024, 2, 29, 0), timeOf(2024, 3, 1, 23, 59, 59), false},
        {timeOf(2024, 2, 29, 23), timeOf(2024, 3, 2, 0), false},
        {timeOf(2024, 3, 1, 0), timeOf(2024, 2, 29, 0), false},
        {timeOf(2024, 2, 29, 5, 29), timeOf(2024, 2, 29, 5, 31), true},  // midnight in UTC
        {timeOf(2024, 2, 29, 12), timeOf(2025, 2, 28, 12), false},
    };
    for (const auto& [one, other, sameDay] : cases) {
        EXPECT_EQ(isSameDay(std::to_string(one), std::to_string(other)), sameDay) << one << ' ' << other;
    }
}

TEST_F(LocalTime, DatetimeSplitsATime) {
    const moon::datetime leapDay(timeOf(2024, 2, 29, 17, 5, 9));
    // The weekday counts from Sunday as 0, so 4 is Thursday. The day of the year counts from 0: 31
    // days of January and 28 of February come before it. The last value is the number of days
    // since 1970.
    EXPECT_EQ((std::vector{leapDay.year, leapDay.month, leapDay.day, leapDay.hour, leapDay.minute, leapDay.second,
                           leapDay.weekday, leapDay.dayOfYear, leapDay.daysInMonth, leapDay.dayNumber}),
              (std::vector{2024, 2, 29, 17, 5, 9, 4, 59, 29, 19782}));
    EXPECT_EQ(moon::datetime(timeOf(2023, 2, 1, 0)).daysInMonth, 28);
}

TEST_F(LocalTime, NewDayResetsDailyValues) {
    const std::string evening = std::to_string(timeOf(2024, 5, 1, 23)),
                      morning = std::to_string(timeOf(2024, 5, 2, 0, 1));
    KeyValueStore::set("days", 4);
    KeyValueStore::set("dailyGameCnt", 9);

    // Without an earlier reset, just the time is stored, and the counters stay.
    EXPECT_EQ(resetForNewDay(evening, {}), (std::vector<StoreValue>{{key::lastReset, evening}}));
    EXPECT_EQ(resetForNewDay(evening, {std::to_string(timeOf(2024, 5, 1, 0)), 3}), std::vector<StoreValue>{});
    EXPECT_EQ(KeyValueStore::getInt("dailyGameCnt"), 9);

    // Only 61 minutes have passed, but midnight lies between. The 3 active days passed in become
    // 4, and the stored "days" goes from 4 to 5.
    const std::vector<StoreValue> kept = resetForNewDay(morning, {evening, 3});
    for (const StoreValue& expected :
         std::vector<StoreValue>{{key::lastReset, morning}, {key::activeDays, 4}, key::goldPigPlaysLeft})
        EXPECT_NE(std::find(kept.begin(), kept.end(), expected), kept.end()) << expected.key;
    EXPECT_EQ(KeyValueStore::getInt("dailyGameCnt"), 0);
    EXPECT_EQ(KeyValueStore::getInt("days"), 5);
}

TEST_F(LocalTime, RemindersComeAtNoonAndInTheEvening) {
    const struct {
        // Reminders are due at 12:00 and 20:00. At 13:00 the one with id 30 has passed, so the
        // list starts with 31, seven hours ahead, and has 59 entries left up to id 89.
        int now;
        size_t count;
        int firstId, firstDelay;
    } cases[] = {
        {timeOf(2024, 5, 1, 11), 60, 30, 3600},
        {timeOf(2024, 5, 1, 13), 59, 31, 7 * 3600},
        {timeOf(2024, 5, 1, 21), 58, 32, 15 * 3600},
    };
    for (const auto& [now, count, firstId, firstDelay] : cases) {
        SCOPED_TRACE(now);
        const std::vector<PlayReminder> reminders = playReminders(now);
        ASSERT_EQ(reminders.size(), count);
        EXPECT_EQ(reminders[0].id, firstId);
        EXPECT_EQ(reminders[0].delay, firstDelay);
        EXPECT_EQ(reminders.back().id, 89);
        // The texts repeat after five reminders.
        for (size_t i = 5; i < count; ++i) EXPECT_EQ(reminders[i].textId, reminders[i - 5].textId);
    }
}
