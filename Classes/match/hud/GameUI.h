#pragma once

#include "simulation/avatar/Expression.h"
#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "simulation/control/MatchRules.h"
#include "ui/base/BaseLayer.h"

class ExpressionNode;
class GameLayer;
class LoadEffect;
class PlayerControl;
class Sprite;
namespace ui {
class Text;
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
    void onTouchCancelled(Touch& touch) override;
    void keyBackCallBack() override;

    // ---- What the match tells
    void bindPlayerState(PlayerControl* left, PlayerControl* right);
    // From now on the buttons to hit count.
    void gameStart();
    void setSmashEnabled(bool on);
    // News as well, when the next rally may decide the set or the match.
    void setScore(int left, int right);
    void setSetsScore();
    // The news before a set, which are the rules before the first one.
    void setsAnimation(int setNumber);
    void outAnimation();
    // Of the opponent.
    void showEmote(ExpressionType type);
    // Milliseconds to the match server and back.
    void setWifiState(int ms);
    // The player has lost, but may try the last set once more.
    void addTryAgainLayer(int tries);
    // The match is over and settled.
    void showResult(bool win);

    // ---- What the player is told
    void warning();
    void showEnduranceTips();
    void showPropTips();

    // ---- What a lesson lets the player see and use
    void setAllUIDisplay(bool shown);
    void setMoveBtnDisplay(bool shown);
    void setLeftBtnEnable(bool on);
    void setRightBtnEnable(bool on);
    void hideTutorialModeNode();
    void setTutorialModeBtnState(bool on);

    // ---- The gold pig, in GameUIGoldPig.cpp
    void setFaultTimes(int faults);
    void setComboMode(bool on);
    void setCoinNum(int coins);
    Vec2 getCoinPlace() const;
    // Three, two, one, and the run goes on where the third fault has ended it.
    void retryGoldPig();
    bool goldPigRetried = false;

    bool pauseLocked = false;  // between sets, and once the match is over

private:
    struct MoveButton {
        ActType move;
        const char* picture;  // without the ending for its state
        RefPtr<Sprite> sprite;
        bool enabled = true;

        void show(bool pressed) const;
        void enable(bool on);
    };

    void bindButtons();
    void bindHitButton(const std::string& name, ActType act);
    void showForMode();
    void display(std::initializer_list<const char*> names, bool shown);

    bool pressMoveButton(const Touch& touch);
    void walk(ActType move);
    void drink();
    int drinksLeft() const;
    void showDrinks();

    void freeze(bool on);
    void pauseCallBack(bool showAd);
    void quit();

    void setScoreUI(int left, int right);
    LoadEffect& tell(const std::string& animation);
    void pointsAnimation(int left, int right, Stake stake);
    void introduceMatch();
    static void closeInfoBoard(Node& board);

    void initGoldPig();
    void startTimer();
    void countSecond();
    void showLeftTime();
    void timeUp();
    void endGoldPig(int text, const char* sound, bool win);
    void markFault(int number, bool on);
    void countRetry(int number);
    void resumeTimer();

    WeakPtr<GameLayer> match;
    MoveButton leftButton{ActType::MoveLeft, "GameUI/Images/IG-Left"};
    MoveButton rightButton{ActType::MoveRight, "GameUI/Images/IG-Right"};
    int moveTouchId = -1;  // the finger that steers
    int drinksUsed = 0;
    RefPtr<ExpressionNode> expressions;
    WeakPtr<LoadEffect> news;
    bool warningArmed = true;
    bool paused = false;

    RefPtr<ui::Text> leftTimeText, centerText;
    RefPtr<Node> comboStars;  // null without a combo
    int leftSeconds = 60;
};
