#pragma once

#include "simulation/avatar/Expression.h"
#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "ui/base/BaseLayer.h"

class GameLayer;
class PlayerControl;
namespace ui {
class Button;
}

// What lies over a match: the buttons that steer the player, the score, and all that the match has to say.
class GameUI : public BaseLayer, public ControlBase {
public:
    static RefPtr<GameUI> create(GameLayer& match) { return make<GameUI>(match); }
    using BaseLayer::init;
    bool init(GameLayer& itsMatch);

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;

    // ---- What the match tells
    void bindPlayerState(PlayerControl* left, PlayerControl* right);
    void gameStart();
    void setSmashEnabled(bool on);
    void setScore(int left, int right);
    void setsAnimation(int setNumber);
    void setSetsScore();
    void outAnimation();
    // Of the opponent.
    void showEmote(ExpressionType type);
    void addTryAgainLayer(int tries);
    // The match is over and settled.
    void showResult(bool win);

    // ---- What the player is told
    void warning() {}
    void showEnduranceTips() {}
    void showPropTips() {}

    // ---- The gold pig
    void setFaultTimes(int faults);
    void setComboMode(bool on);
    void setCoinNum(int coins);
    Vec2 getCoinPlace() const;

    bool pauseLocked = false;  // between sets, and once the match is over

private:
    void bindHitButton(const std::string& name, ActType act);
    bool pressMoveButton(const Touch& touch);
    void showMoveButtons(ActType pressed);

    WeakPtr<GameLayer> match;
    int moveTouchId = -1;
};
