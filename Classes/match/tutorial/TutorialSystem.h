#pragma once

#include <functional>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Node;
namespace ui {
class Widget;
}  // namespace ui

// How far the player has come in learning the game, and the hand that shows him the way through the menus. The server
// keeps the step; what he learns in his first match is up to TutorialMatch.
class TutorialSystem : public Ref {
public:
    enum TutorialProgress : int {
        NotBegun,
        FirstMatchOver = 8,
        PlayLeague,  // the next one counts
        WearEquip,   // which that match has brought
        PlayAgain,
        Finished
    };

    static TutorialSystem& In();
    // Reads the step, once everything has come that the server keeps.
    bool init() override;
    TutorialProgress getStep() const { return step; }
    bool isFirstMatchToCome() const { return step < FirstMatchOver; }
    static bool isNeedEquipTutorial() { return In().getStep() == WearEquip; }

    // ---- Going on
    void nextStep() { step = TutorialProgress(step + 1); }
    // Only on the server; who has waited for it goes on by himself.
    static void saveTutotiralStep_netWork(TutorialProgress next, std::function<void(bool)> done);
    // A league match has been played to its end. True when it was a step of the way.
    bool finishMatch();

    // ---- The first match
    static void switchInGamelayer();
    void finishTutorialPartOne();

    // ---- Pointing at something, with a tip over the player's figure. Everything else can be used as well.
    void matchStartTutorialWithTips(Node& figure, Node& button, int textId);
    void maskBackBtn(Node& button);
    void clearBtnTips();

    // ---- The same with all but the button in the dark. It is the only thing that can be pressed, until Back brings
    // the light again.
    static void equipTutorialWithTips(Node& figure, ui::Widget& button, int textId);
    static void maskMatchStartWithCallBack(Node& card, Node& button, std::function<void()> pressed);
    static void checkUseEquipTutorial(Node& card, ui::Widget& button);
    static void tutorialEquipUpgrade(Node& button, std::function<void()> pressed);
    // Whoever only looks goes on after some seconds.
    static void maskSkillBtn(Vec2 button, std::function<void()> seen);

private:
    TutorialProgress step = NotBegun;
    RefPtr<Node> btnTips;
    bool isSentAway = false;  // by Back, from the menu: it doesn't get dark there again before the next sign-in
};
