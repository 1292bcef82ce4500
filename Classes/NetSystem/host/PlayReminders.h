#pragma once

#include <vector>

struct PlayReminder {
    int id;
    int delay;  // seconds from now
    int textId;
};

// Local notifications that invite the player to a match: at 12:00 and 20:00 local time, today and on the next 29 days.
// `now` is in seconds since 1970. ADSdk::addLocalNotification ignores them in this edition.
std::vector<PlayReminder> playReminders(int now);
