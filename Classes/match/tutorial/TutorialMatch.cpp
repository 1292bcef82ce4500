/*
 * Runs the tutorial match from a table with one row per step. nextStep() advances `step`, praises
 * the player for the step before and, after the row's delay, calls the row's start function.
 * Walking steps set up a target, which the players read through getTargetX(); stroke steps explain
 * one button and then let the opponent serve until the goal is reached. The players report back
 * through the Lesson interface, while the overlay shows tasks, tips and the hand. Skipping and
 * finishing both end in finish(), which leaves the match only after the server has saved the
 * progress.
 */
#include "match/tutorial/TutorialMatch.h"

#include "core/JsonConfig.h"
#include "core/texts_generated.h"
#include "engine/ui/Button.h"
#include "match/CourtView.h"
#include "match/hud/GameUI.h"
#include "match/tutorial/TutorialBaseLayer.h"
#include "match/tutorial/TutorialSystem.h"
#include "simulation/avatar/BirdieNode.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr float markerY = 182;
constexpr int serveDelay = 30, retryDelay = 120;  // frames
constexpr const char* strokes[] = {"hitShort", "hitLong", "smashBtn"};
constexpr uint8_t dimmedOpacity = 127;  // of stroke buttons that the step doesn't teach

}  // namespace

struct TutorialMatch::Task {
    // Null in the first row only. That row is never started, because nextStep() advances before it
    // looks up the task.
    void (TutorialMatch::*start)();
    int text = 0;
    // For the previous step.
    int praise = 0;
    // Also the delay before `start` runs. The row for the short stroke, for example, praises the
    // footwork for 2 seconds before its own tip appears.
    float praiseSeconds = 0;
    // The button to learn, and the offsets of tip and hand from it.
    const char* button = nullptr;
    // The middle part of a file name: "7-1-1" becomes "TutorialANM/ANM_Tips_7-1-1.csb". Null in
    // rows whose start function shows no tip.
    const char* tips = nullptr;
    Vec2 tipsOffset, handOffset;
    float handRotation = 0;
};

// In the order of LessonStep.
const TutorialMatch::Task TutorialMatch::tasks[] = {
    {},
    {&TutorialMatch::welcome},
    {&TutorialMatch::startMoveRTutorial, text::runRight, 0, 0, "rightBtn", "7-1-1", {-40, 60}, {-40, 0}, 90},
    {&TutorialMatch::startMoveLTutorial, text::runLeft, text::wellDone, 1, "leftBtn", nullptr, {}, {45, 0}, 90},
    {&TutorialMatch::teachStroke, text::hitShort, text::greatFootwork, 2, "hitShort", "7-3-1", {-15, 60}, {-15, 0}, 0},
    {&TutorialMatch::teachStroke, text::hitLong, text::lovelyDropShot, 1.5f, "hitLong", "7-4-1", {15, 60}, {15, 0}, 90},
    {&TutorialMatch::teachStroke, text::jumpAndSmash, text::whatAClear, 1.5f, "smashBtn", "7-2-1", {0, -60}, {}, 90},
    {&TutorialMatch::startRally, text::lastBall, text::whatASmash, 1.5f, "smashBtn"},
    {&TutorialMatch::over, 0, text::readyForMatch, 2.5f},
};

// `step` is used as a plain index, so a new LessonStep needs a row at the same place. The last
// row, over(), has no successor: nextStep() must not be called from there.
const TutorialMatch::Task& TutorialMatch::task() const { return tasks[size_t(step)]; }

// ---- Building

RefPtr<TutorialMatch> TutorialMatch::create(const MatchSettings& settings) {
    const RefPtr<TutorialMatch> match = new TutorialMatch(settings);
    return match->init() ? match : nullptr;
}

// Registered in the constructor, so that the lesson is already in the settings when
// GameLayer::init() runs.
TutorialMatch::TutorialMatch(const MatchSettings& newSettings) : GameLayer(newSettings) { settings.lesson = this; }

bool TutorialMatch::init() {
    if (!GameLayer::init()) return false;
    birdie = {-100, 0};  // off screen
    gameUI->setAllUIDisplay(false);
    gameUI->hideTutorialModeNode();
    opponent->avatar->setVisible(false);
    courtView->step();  // hides the shadow as well
    overlay = TutorialBaseLayer::create();
    // If the server refuses, nothing happens: the match goes on and the player can tap again.
    overlay->onSkip = [this] { finish([] {}); };
    addChild(overlay, 3);
    return true;
}

// ---- From step to step

void TutorialMatch::nextStep() {
    step = LessonStep(int(step) + 1);
    // Keeps BeginContact() from queueing another serve when the current shuttle lands. The next
    // line removes a serve that an earlier miss has already queued.
    isGoalReached = true;
    frameActs.removeActFrom(&TutorialMatch::startRally);
    enableTutorialTimeLimit(false, 0);
    if (target) target->removeFromParent();
    target = nullptr;
    if (task().praise) {
        playEffect("Crowd-Cheering");
        overlay->setInfoText(task().praise);
        overlay->setInfoState(true);
    }
    after(task().praiseSeconds, [this] { (this->*task().start)(); });
}

void TutorialMatch::setTask() {
    overlay->setInfoText(task().text);
    overlay->setInfoState(false);
}

void TutorialMatch::welcome() {
    overlay->showTutorialWelcome([this] { nextStep(); });
}

void TutorialMatch::over() {
    // A refused save shows the pop-up again, so its button serves as the retry.
    overlay->showTutorialOver([this] {
        playEffect("coin");
        finish([this] { over(); });
    });
}

void TutorialMatch::finish(std::function<void()> failed) {
    const auto done = [failed = std::move(failed)](bool succeeded) {
        succeeded ? TutorialSystem::In().finishTutorialPartOne() : failed();
    };
    // The reply may arrive after the match is gone; ifAlive() then drops it.
    TutorialSystem::In().saveTutotiralStep_netWork(TutorialSystem::PlayLeague, ifAlive(this, done));
}

// ---- Walking

void TutorialMatch::startMoveRTutorial() {
    gameUI->setMoveBtnDisplay(true);
    // The tip lights both buttons, but only the right one can be used afterwards. The game starts
    // and updates begin only when the tip closes, so nothing moves while the player reads.
    showTips({button("leftBtn"), button("rightBtn")}, [this] {
        gameUI->setLeftBtnEnable(false);
        gameUI->gameStart();
        gameUI->pauseLocked = true;
        rallyState = RallyState::Landed;
        scheduleUpdate();
        showTarget("TutorialANM/ANM_Move_TargetAreaF.csb", JsonConfig::m_tutorialConfig.moveTutorialRight);
    });
}

void TutorialMatch::startMoveLTutorial() {
    gameUI->setRightBtnEnable(false);
    gameUI->setLeftBtnEnable(true);
    showTarget("TutorialANM/ANM_Move_TargetAreaB.csb", JsonConfig::m_tutorialConfig.moveTutorialLeft);
}

void TutorialMatch::showTarget(const std::string& marker, int fromNet) {
    setTask();
    target = LoadEffect::create(marker);
    // Measured leftwards from the middle of the court: 200 puts the marker 200 to the left of it,
    // and a larger number further back.
    target->setPosition({courtCentre() - float(fromNet), markerY});
    target->playLoop("loop");
    courtView->getField().addChild(target, CourtView::Effects);
    showHand();
}

// Empty outside the walking steps and as soon as nextStep() has removed the marker.
std::optional<float> TutorialMatch::getTargetX() const {
    if (!target) return {};
    return target->getPosition().x;
}

// ---- Strokes

void TutorialMatch::teachStroke() {
    gameUI->setLeftBtnEnable(false);
    for (const char* name : strokes) {
        auto* const stroke = gameUI->find<ui::Button>(name);
        const bool isTaught = stroke == button(task().button);
        stroke->setEnabled(isTaught);
        stroke->setOpacity(isTaught ? 255 : dimmedOpacity);
        // A button appears with its own lesson and isn't hidden again. In later lessons it is
        // merely dimmed and disabled.
        if (isTaught) stroke->setVisible(true);
    }
    showTips({button(task().button)}, [this] { startRally(); });
}

// The last rally comes straight here, without teachStroke(), so the buttons stay as the smash
// lesson left them.
void TutorialMatch::startRally() {
    setTask();
    isGoalReached = false;
    opponent->avatar->setVisible(true);
    startRoundWithPlayer(*opponent, serveDelay);
}

// Repeats the rally after a miss.
void TutorialMatch::BeginContact(bool hard) {
    clearTrace();
    courtView->showLanding(birdie, hard);
    courtView->showPoint(judgeLanding(birdie.x, getContentSize().width).leftWins, player->lastHitWasAnySmash);
    if (!isGoalReached) frameActs.pushFrameAct(retryDelay, &TutorialMatch::startRally);
}

// While the shuttle is held for a stroke, points at the button for it.
void TutorialMatch::showFrame() {
    GameLayer::showFrame();
    // hasTips() matters because this runs in every frame: without it, the ring and the holes would
    // be rebuilt each time and the timer for the hand restarted before it could fire.
    if (!birdieHeld || player->isBusy() || overlay->hasTips()) return;
    overlay->showHitPauseTips(button(task().button), &courtView->getBirdie());
    enableTutorialTimeLimit(true, 0.1f);
}

// ---- Tips

Node* TutorialMatch::button(const char* name) const { return gameUI->find<Node>(name); }

// The position is relative to the button's parent, hence the parent does the conversion.
Vec2 TutorialMatch::getButtonPosition(const char* name) const {
    return button(name)->getParent()->convertToWorldSpace(button(name)->getPosition());
}

void TutorialMatch::showTips(const std::vector<Node*>& buttons, std::function<void()> closed) {
    const std::string file = std::string("TutorialANM/ANM_Tips_") + task().tips + ".csb";
    overlay->showTips(file, getButtonPosition(task().button) + task().tipsOffset, buttons, std::move(closed));
}

void TutorialMatch::closeTips() {
    enableTutorialTimeLimit(false, 0);
    overlay->closeTips();
}

void TutorialMatch::enableTutorialTimeLimit(bool on, float seconds) {
    constexpr const char* key = "enableTutorialTimeLimit";
    // At most one timer is pending, and the latest call wins. Switching off also cancels a hand
    // that hasn't appeared yet.
    unschedule(key);
    if (!on) return overlay->hideHand();
    scheduleOnce([this](float) { showHand(); }, seconds, key);
}

void TutorialMatch::showHand() {
    if (step == LessonStep::WinPoint) return;  // the last rally has no hand
    overlay->showHandTips(getButtonPosition(task().button) + task().handOffset, task().handRotation);
}
