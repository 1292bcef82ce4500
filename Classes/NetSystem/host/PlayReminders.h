#pragma once

#include <vector>

struct PlayReminder {
    int id;
    int delay;  // seconds from now
    int textId;
};

// Local notifications that invite to play: at noon and in the evening, for 30 days from `now` (seconds since 1970).
std::vector<PlayReminder> playReminders(int now);
