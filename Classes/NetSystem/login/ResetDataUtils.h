#pragma once

// Ends the session: destroys the game's copy of the player's data, and removes all listeners of `Events::In()`. Every
// login screen starts with this.
class ResetDataUtils {
public:
    static void resetAllData();
};
