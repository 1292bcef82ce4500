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

// The HUD of a match: controls, score and announcements. It doesn't know the match: it reports input through callbacks,
// and the match tells it what to show.
class GameUI : public BaseLayer, public ControlBase {
public:
    static RefPtr<GameUI> create(const HudParts& parts) { return make<GameUI>(parts); }
    using BaseLayer::init;
    virtual bool init(const HudParts& parts);

    // ---- Callbacks for buttons and keys
    std::function<void(ActType)> onAct;
    std::function<void()> onHelpLine;
    std::function<void()> onQuit;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void keyBackCallBack() override {}  // only the pause button leads out of a match

    // ---- Display
    void bindPlayerState(PlayerStateBar* left, PlayerStateBar* right);
    void setDrinks(int owned);
    void setScore(Score points);
    void setSetsScore(Score sets);
    // The round trip to the match server.
    void setWifiState(int ms);
    void setTutorialModeBtnState(bool on);
    // Fades the HUD parts that cover one of these points.
    void fadeCoveringParts(std::initializer_list<Vec2> points);

    // ---- Enabled input
    // Strokes are accepted between gameStart and gameOver, walking also before gameStart.
    void gameStart();
    void gameOver();
    void setSmashEnabled(bool on);
    // Does nothing unless a move button or key is still held.
    void resumeWalking();
    bool pauseLocked = false;  // no pause, e.g. between sets

    // ---- Announcements, queued one after the other
    void pointsAnimation(Score points, Stake stake);
    // Before the first set: the length of the match; before others: the sets so far.
    void setsAnimation(int setNumber, Score sets, const MatchLength& length);
    void outAnimation();
    LoadEffect* getAnnouncement() const { return announcement; }  // null when there are none

    // Shows an emote of the opponent.
    void showEmote(ExpressionType type);

    // ---- Hints
    void warning();
    void showEnduranceTips();
    // Points at the drinks until the player takes one, and calls `taken` then. False if he has none.
    bool showPropTips(std::function<void()> taken);

    // Replaces the HUD with the result screen.
    void showResult(const RefPtr<Node>& result);

    // ---- Visible and enabled parts in the tutorial
    void setAllUIDisplay(bool shown);
    void setTopUIDisplay(bool shown);
    void setMoveBtnDisplay(bool shown);
    void setHitBtnsDisplay(bool shown);
    void setSkillBtnsDisplay(bool shown);
    void setLeftBtnEnable(bool on);
    void setRightBtnEnable(bool on);
    void hideTutorialModeNode();

    // Toggles the whole HUD.
    void hideUI();

protected:
    void display(std::initializer_list<const char*> names, bool shown);

private:
    struct MoveButton {
        ActType move;
        const char* picture;  // without the suffix for its state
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

    LoadEffect& announce(const std::string& animation, const char* sound);
    void introduceMatch(const MatchLength& length);
    static void closeInfoBoard(Node& board);

    struct Cover {
        RefPtr<Node> part;
        Rect area;  // on the screen
    };
    std::vector<Cover> covers;
    MoveButton leftButton{ActType::MoveLeft, "GameUI/Images/IG-Left"};
    MoveButton rightButton{ActType::MoveRight, "GameUI/Images/IG-Right"};
    int moveTouchId = -1;  // the touch that controls walking
    RefPtr<KeyBoardControl> keyboard;
    bool started = false, over = false;
    int drinksOwned = 0, drinksUsed = 0;
    bool isPingShown = false;
    RefPtr<ExpressionNode> expressions;
    WeakPtr<LoadEffect> announcement;
    bool warningArmed = true;
    bool paused = false;
};
