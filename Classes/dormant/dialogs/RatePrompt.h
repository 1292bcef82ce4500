#pragma once

// Asks for a rating in the app store, and rewards it once.
class RatePrompt {
public:
    // Call it after a won match, before the server has counted it. Asks after certain numbers of wins until the player
    // has been rewarded; false if it doesn't ask.
    static bool showRate();
    // Handles the answer to the PopUpLayer.
    static void rateCallBack(int answer);
};
