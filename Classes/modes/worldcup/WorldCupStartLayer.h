#pragma once

#include "ui/base/BaseLayer.h"

// The entry to a country, for diamonds or a video. The player tries on the suit that can be won there.
class WorldCupStartLayer : public BaseLayer {
public:
    static RefPtr<WorldCupStartLayer> create() { return make<WorldCupStartLayer>(); }
    bool init() override;

private:
    void showPrize();
    void buy();
    void watch();
    // To the first match, once the entry is paid; otherwise another try.
    void startGame(bool isPaid);
    void setButtonsEnabled(bool on);
};
