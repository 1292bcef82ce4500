#pragma once

// Asks for a rating in the app store, and rewards it once.
class RatePrompt {
public:
    // Call it after a won match, before the server has counted it. Asks only after certain numbers of wins, and returns
    // false after others.
    static bool showRate();
    // Handles the answer to the PopUpLayer.
    static void rateCallBack(int answer);
};
