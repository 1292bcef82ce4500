#pragma once

#include <functional>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Node;
namespace ui {
class Widget;
}  // namespace ui

// The progress of the tutorial, which the server stores, and the hints that guide the player through the menus. The
// first match itself is in TutorialMatch.
class TutorialSystem : public Ref {
public:
    enum TutorialProgress : int {
        NotBegun,
        FirstMatchOver = 8,
        PlayLeague,  // the first match that counts
        WearEquip,   // a reward of that match, won or lost
        PlayAgain,
        Finished
    };

    static TutorialSystem& In();
    // Reads the step; the store must be loaded by then.
    bool init() override;
    TutorialProgress getStep() const { return step; }
    bool isFirstMatchPending() const { return step < FirstMatchOver; }
    static bool isNeedEquipTutorial() { return In().getStep() == WearEquip; }

    // ---- Progress
    void nextStep() { step = TutorialProgress(step + 1); }
    // Saves the step on the server only; the caller then updates the local one.
    static void saveTutotiralStep_netWork(TutorialProgress next, std::function<void(bool)> done);
    // Call it after each league match. True if the match was a step of the tutorial.
    bool finishMatch();

    // ---- The first match
    static void switchInGamelayer();
    void finishTutorialPartOne();

    // ---- Hints that point at a button and don't block other input
    void matchStartTutorialWithTips(Node& figure, Node& button, int textId);
    void maskBackBtn(Node& button);
    void clearBtnTips();

    // ---- Modal hints: a dark mask leaves only the button usable. Back removes it.
    static void equipTutorialWithTips(Node& figure, ui::Widget& button, int textId);
    static void maskMatchStartWithCallBack(Node& card, Node& button, std::function<void()> pressed);
    static void checkUseEquipTutorial(Node& card, ui::Widget& button);
    static void tutorialEquipUpgrade(Node& button, std::function<void()> pressed);
    // Closes by itself after some seconds.
    static void maskSkillBtn(Vec2 button, std::function<void()> onClosed);

private:
    TutorialProgress step = NotBegun;
    RefPtr<Node> btnTips;
    bool isDismissed = false;  // with Back: equipTutorialWithTips() shows nothing until the next sign-in
};
