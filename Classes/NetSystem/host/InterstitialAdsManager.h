#pragma once

// Advertisements on the way back to the menu, from one of its pages or a match: a few a day.
class InterstitialAdsManager {
public:
    enum EN_CURRENT_SHOWING_PANEL { Profile, Task, Setting, WonMatch, LostMatch };
    static void checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(EN_CURRENT_SHOWING_PANEL panel);
};
