/*
 * Computes two times a day for 30 days, drops those that have passed, and hands out the texts in
 * turn.
 */
#include "NetSystem/host/PlayReminders.h"

#include <ctime>

#include "core/Helpers.h"
#include "core/texts_generated.h"

namespace {

constexpr int firstId = 30;
constexpr int days = 30;
constexpr int daySeconds = 24 * 60 * 60;
constexpr int hours[] = {12, 20};

int todayAt(int hour, time_t now) {
    std::tm local{};
    localtime_r(&now, &local);
    local.tm_hour = hour;
    local.tm_min = local.tm_sec = 0;
    // Makes mktime find out itself whether daylight saving time applies at that hour.
    local.tm_isdst = -1;
    return int(mktime(&local));
}

}  // namespace

std::vector<PlayReminder> playReminders(int now) {
    int texts[] = {text::courtIsFree, text::opponentIsReady, text::rewardsAreWaiting, text::longTimeNoSee,
                   text::chestsAreWaiting};
    getRandomArray(texts, int(std::size(texts)), now);

    std::vector<PlayReminder> reminders;
    for (int i = 0; i < 2 * days; ++i) {
        // For i = 3: hours[1] is 20:00, and 3 / 2 = 1 adds a day, so tomorrow at 20:00.
        const int time = todayAt(hours[i % 2], now) + i / 2 * daySeconds;
        if (now < time) reminders.push_back({firstId + i, time - now, texts[size_t(i) % std::size(texts)]});
    }
    return reminders;
}
