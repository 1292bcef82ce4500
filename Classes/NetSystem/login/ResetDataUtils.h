#pragma once

// Ends the session: clears all data of the player. Every login screen starts with this.
class ResetDataUtils {
public:
    static void resetAllData();
};
