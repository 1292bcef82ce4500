#pragma once

#include "match/hud/GameUI.h"

class SnsTipLayer;

// The HUD of an online match. Also shows when the player or his opponent has lost the connection.
class GameUIVs : public GameUI {
public:
    static RefPtr<GameUIVs> create(const HudParts& parts) { return make<GameUIVs>(parts); }
    using GameUI::init;
    bool init(const HudParts& parts) override;

    // Called when the opponent has been offline for too long and the player claims the win.
    std::function<void()> onClaimWin;

    void gameStart();
    void setWifiState(int ms);
    void showExpression(bool isOwn, ActType expression);
    void oppoOffine(bool offLine);
    // Shows that no frames arrive, and the seconds until the match gives up; 0 hides it.
    void showConnectionTimeout(int seconds);

private:
    void oppoOfflineTime();
    RefPtr<SnsTipLayer> openTip();

    WeakPtr<SnsTipLayer> opponentTip, connectionTip;
    int secondsLeft = 0;
};
