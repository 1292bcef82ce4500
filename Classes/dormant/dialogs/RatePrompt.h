#pragma once

// Asks for a rating in the app store, and rewards it once.
class RatePrompt {
public:
    // Call it after a won match, before the server has counted it. Only asks after certain numbers of wins; else false.
    static bool showRate();
    // Handles the answer to the PopUpLayer.
    static void rateCallBack(int answer);
};
