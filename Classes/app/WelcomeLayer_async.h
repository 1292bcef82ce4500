#pragma once

#include "ui/base/BaseLayer.h"

// The loading screen between the sign-in and the first match: fetches what the server keeps for the player and reads
// the config data. If that fails he is back on the login screen.
class WelcomeLayer_async : public BaseLayer {
public:
    static RefPtr<WelcomeLayer_async> create() { return make<WelcomeLayer_async>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void preLoad();
    void beginDay();
    void loadData();
    void loadEquipment();
    void giveUp(int reason);
    void drawOffers();
    void finish();
    void open();
    void showProgress(float share);
    // Goes on unless the step has failed, or somebody has left this screen meanwhile.
    std::function<void(bool)> then(void (WelcomeLayer_async::*next)());
};
