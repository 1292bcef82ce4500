#pragma once

#include "match/hud/GameUI.h"

class SnsTipLayer;

// What lies over a match between two players: the other one can go missing, or the player himself.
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
    // The server can't be heard. So long the match still waits for it; 0 when it is back.
    void showSilence(int seconds);

private:
    void oppoOfflineTime();
    RefPtr<SnsTipLayer> openTip();

    WeakPtr<SnsTipLayer> tip, silenceTip;
    int secondsLeft = 0;
};
