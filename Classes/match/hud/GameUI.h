#pragma once

#include <functional>

#include "match/hud/HudParts.h"
#include "simulation/avatar/Expression.h"
#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "simulation/control/MatchRules.h"
#include "ui/base/BaseLayer.h"

class ExpressionNode;
class KeyBoardControl;
class LoadEffect;
class PlayerStateBar;
class Sprite;

// What lies over a match: the buttons that steer the player, the score, and all that the match has to say. It knows no
// match: it reports what the player does, and is told what to show.
class GameUI : public BaseLayer, public ControlBase {
public:
    static RefPtr<GameUI> create(const HudParts& parts) { return make<GameUI>(parts); }
    using BaseLayer::init;
    virtual bool init(const HudParts& parts);

    // ---- What the player does, with buttons or keys
    std::function<void(ActType)> onAct;
    std::function<void()> onHelpLine;
    std::function<void()> onQuit;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void keyBackCallBack() override {}  // only the pause button leads out of a match

    // ---- What there is to see
    void bindPlayerState(PlayerStateBar* left, PlayerStateBar* right);
    void setDrinks(int owned);
    void setScore(Score points);
    void setSetsScore(Score sets);
    // Milliseconds to the match server and back.
    void setWifiState(int ms);
    void setTutorialModeBtnState(bool on);
    // What lies over one of these places of the court lets it be seen.
    void uncover(std::initializer_list<Vec2> places);

    // ---- What can be used
    // Strokes count from the start to the end of a match, steps from before the first serve on.
    void gameStart();
    void gameOver();
    void setSmashEnabled(bool on);
    // Who still holds a button, goes on walking.
    void walkOn();
    bool pauseLocked = false;  // between sets, and once the match is over

    // ---- News, one after the other
    void pointsAnimation(Score points, Stake stake);
    // Before a set: the rules of the match, or the sets so far.
    void setsAnimation(int setNumber, Score sets, const MatchLength& length);
    void outAnimation();
    LoadEffect* getNews() const { return news; }  // null when there are none
    // Of the opponent.
    void showEmote(ExpressionType type);

    // ---- What the player is told
    void warning();
    void showEnduranceTips();
    // Points at the drinks until he takes one, and then calls back. False when he has none.
    bool showPropTips(std::function<void()> taken);

    // Takes the place of buttons and score.
    void showResult(const RefPtr<Node>& result);

    // ---- What a lesson lets the player see and use
    void setAllUIDisplay(bool shown);
    void setTopUIDisplay(bool shown);
    void setMoveBtnDisplay(bool shown);
    void setHitBtnsDisplay(bool shown);
    void setSkillBtnsDisplay(bool shown);
    void setLeftBtnEnable(bool on);
    void setRightBtnEnable(bool on);
    void hideTutorialModeNode();

    // All of it, and the next time back again.
    void hideUI();

protected:
    void display(std::initializer_list<const char*> names, bool shown);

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
    void bindKeys();
    void showParts(const HudParts& parts);

    void press(ActType act);
    bool isUsable(ActType act) const;
    bool pressMoveButton(const Touch& touch);
    void walk(ActType move);
    void enable(MoveButton& button, bool on);
    void drink();
    int drinksLeft() const { return drinksOwned - drinksUsed; }
    void showDrinks();

    void pauseCallBack(bool showAd);

    LoadEffect& tell(const std::string& animation, const char* sound);
    void introduceMatch(const MatchLength& length);
    static void closeInfoBoard(Node& board);

    struct Cover {
        RefPtr<Node> part;
        Rect area;  // on the screen
    };
    std::vector<Cover> covers;
    MoveButton leftButton{ActType::MoveLeft, "GameUI/Images/IG-Left"};
    MoveButton rightButton{ActType::MoveRight, "GameUI/Images/IG-Right"};
    int moveTouchId = -1;  // the finger that steers
    RefPtr<KeyBoardControl> keyboard;
    bool started = false, over = false;
    int drinksOwned = 0, drinksUsed = 0;
    bool showsPing = false;
    RefPtr<ExpressionNode> expressions;
    WeakPtr<LoadEffect> news;
    bool warningArmed = true;
    bool paused = false;
};
