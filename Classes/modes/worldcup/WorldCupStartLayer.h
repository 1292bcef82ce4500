#pragma once

#include "ui/base/BaseLayer.h"

// Sells the entry to a country, for diamonds or a video, and shows the suit to win there.
class WorldCupStartLayer : public BaseLayer {
public:
    static RefPtr<WorldCupStartLayer> create() { return make<WorldCupStartLayer>(); }
    bool init() override;

private:
    void showPrize();
    void buy();
    void watch();
    // Opens the screen of the first match if the entry is paid; otherwise enables the buttons again.
    void startGame(bool isPaid);
    void setButtonsEnabled(bool on);
};
