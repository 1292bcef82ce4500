#pragma once

#include "ui/base/BaseLayer.h"

// The loading screen after the sign-in: fetches the player's data from the server and loads the config data. On
// failure, it returns to the login screen.
class WelcomeLayer_async : public BaseLayer {
public:
    static RefPtr<WelcomeLayer_async> create() { return make<WelcomeLayer_async>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void preLoad();
    void resetDailyData();
    void loadData();
    void loadEquipment();
    void showError(int textId);
    void drawDailyOffers();
    void finish();
    void enterGame();
    void showProgress(float share);
    // Callback that runs the next step, or returns to the login screen on failure. Does nothing once this screen is
    // gone.
    std::function<void(bool)> then(void (WelcomeLayer_async::*next)());
};
