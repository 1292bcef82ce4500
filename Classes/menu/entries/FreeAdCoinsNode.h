#pragma once

#include "menu/entries/LeftItem_abstract.h"

// Coins for watching a video, twice a day.
class FreeAdCoinsNode : public LeftItem_abstract {
public:
    // Always true for a player without coins.
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    void checkState();
    void showState(bool ready);
    int getLeftTimeToGetCoin() const;
    void updateText();
    void watch();
    void grant();
    void onGranted();

    int amount = 0;
    int lastTaken = 0;  // server seconds
};
