#pragma once

// Advertisements on the way from a page of the menu back to it, a few a day.
class InterstitialAdsManager {
public:
    enum EN_CURRENT_SHOWING_PANEL { Profile, Task, Setting };
    static void checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(EN_CURRENT_SHOWING_PANEL panel);
};
