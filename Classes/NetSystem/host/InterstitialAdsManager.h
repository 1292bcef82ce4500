#pragma once

// Interstitials on the way back to the menu, with a daily limit for each placement.
class InterstitialAdsManager {
public:
    enum EN_CURRENT_SHOWING_PANEL { Profile, Task, Setting, WonMatch, LostMatch };
    static void checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(EN_CURRENT_SHOWING_PANEL panel);
};
