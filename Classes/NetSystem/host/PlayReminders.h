#pragma once

#include <vector>

struct PlayReminder {
    int id;
    int delay;  // seconds from now
    int textId;
};

// An invitation to play at noon and one in the evening, for thirty days from now on (seconds since 1970).
std::vector<PlayReminder> playReminders(int now);
