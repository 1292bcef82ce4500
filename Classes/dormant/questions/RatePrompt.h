#pragma once

// Asks for a rating in the store, and thanks for it once.
class RatePrompt {
public:
    // After a won match, before the server has counted it. False when it isn't the time to ask.
    static bool showRate();
    // The answer to a PopUpLayer.
    static void rateCallBack(int answer);
};
