#pragma once

#include "match/hud/GameUI.h"

class SnsTipLayer;

// What lies over a match between two players: the other one can go missing.
class GameUIVs : public GameUI {
public:
    static RefPtr<GameUIVs> create(const HudParts& parts) { return make<GameUIVs>(parts); }
    using GameUI::init;
    bool init(const HudParts& parts) override;

    // The player has waited long enough for the other one, and takes the win.
    std::function<void()> onForfeit;

    void gameStart();
    void setWifiState(int ms);
    void showExpression(bool isOwn, ActType expression);
    void oppoOffine(bool offLine);

private:
    void oppoOfflineTime();

    WeakPtr<SnsTipLayer> tip;
    int secondsLeft = 0;
};
