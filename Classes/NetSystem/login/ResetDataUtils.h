#pragma once

// Forgets the player. Every login screen begins with this, so that each session starts like the first one.
class ResetDataUtils {
public:
    static void resetAllData();
};
