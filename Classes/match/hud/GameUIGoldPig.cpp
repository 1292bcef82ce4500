// The gold pig on the match's screen: a minute to collect coins, and three faults that end it early.

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Button.h"
#include "match/GameLayer.h"
#include "match/hud/GameUI.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr Color4B warningRed = {255, 54, 54}, timeUpYellow = {252, 255, 34};
// Also the number of marks in the scene, faultNode1 to faultNode3.
constexpr int mostFaults = 3;
// Leaves the closing text and its sound time to finish before the result appears.
constexpr float untilResult = 3.5f;
constexpr const char* usualMusic = "goldPig/bgmN";
constexpr const char* comboMusic = "goldPig/bgmC";

// Ends at a scale of 1, so it suits nodes that normally have that size.
void pop(Node& node, float size) { node.runAction(act::sequence({act::scaleTo(0.2f, size), act::scaleTo(0.1f, 1)})); }

void playMusic(const char* music) {
    SoundControl::sharedCenter()->myStopBackMusic();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(music, true);
}

void playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }

}  // namespace

// Needs the scene that init() loads, and has to follow it because it hides parts that init() may
// have shown.
void GameUI::initGoldPig() {
    display({"eduNodeLeft", "eduNodeRight", "ScorePanel", "propBtn", "oneMoreButton"}, false);
    display({"GoldPigPanel"}, true);
    // Blocks the keys of these strokes too, since isUsable() asks the button.
    for (const char* name : {"hitShort", "hitLong"}) find<ui::Button>(name)->setEnabled(false);
    find<ui::Text>("coinNumText")->setString("0");
    for (int fault = 1; fault <= mostFaults; ++fault) markFault(fault, false);

    Node* const panel = find<Node>("GoldPigPanel");
    // Empty at first. The last seconds, the closing text and the count before another try all use
    // it.
    centerText = ui::Text::create("", getFont(), 150);
    centerText->setTextColor(warningRed);
    centerText->setShadow(true);
    centerText->setPosition({panel->getContentSize().width / 2, panel->getContentSize().height / 2 + 50});
    panel->addChild(centerText);

    Node* const rules = find<Node>("gameIntro");
    rules->setVisible(true);
    // The rules unfold from zero height in 0.2 seconds, stay for 5 and fold up again in 0.1.
    rules->setScaleY(0);
    rules->runAction(act::sequence({act::scaleTo(0.2f, 1), act::delay(5), act::scaleTo(0.1f, 1, 0), act::hide()}));
    startTimer();
}

// ---- The time

void GameUI::startTimer() {
    leftTimeText = find<ui::Text>("leftTime");
    setTextWithLanguage(leftTimeText, 608);
    showLeftTime();
    // The clock is an action of this label, so pausing, resuming or stopping the label's actions
    // does the same to the time.
    leftTimeText->runAction(act::repeatForever(act::sequence({act::delay(1), act::call([this] { countSecond(); })})));
}

void GameUI::showLeftTime() { leftTimeText->setString(getStringWithId(608) + ": " + std::to_string(leftSeconds)); }

void GameUI::countSecond() {
    --leftSeconds;
    showLeftTime();
    // Zero goes to timeUp() and isn't counted aloud; the numbers 5 to 1 are.
    if (leftSeconds == 0) return timeUp();
    if (leftSeconds > 5) return;
    centerText->setString(std::to_string(leftSeconds));
    pop(*centerText, 1.2f);
    playEffect("count");
}

void GameUI::timeUp() {
    // Ends the repetition, or leftSeconds would run on below zero.
    leftTimeText->stopAllActions();
    centerText->setTextColor(timeUpYellow);
    endGoldPig(57, "victoryver5", true);
}

// Both endings come through here. The match is frozen at once, but it hears of the result only
// after untilResult.
void GameUI::endGoldPig(int text, const char* sound, bool win) {
    match->frozen = true;
    pauseLocked = true;
    centerText->setString(getStringWithId(text));
    pop(*centerText, 1.2f);
    SoundControl::sharedCenter()->myStopBackMusic();
    playEffect(sound);
    runAction(act::sequence({act::delay(untilResult), act::call([=, this] { match->delayShowGameOver(win, false); })}));
}

// ---- Faults

void GameUI::markFault(int number, bool on) {
    const RefPtr<Timeline> look = Timeline::load("Riruvudur/GameUI/faultNode.csb");
    Node* const mark = find<Node>("faultNode" + std::to_string(number));
    // The timeline has to run on the mark for play() to have something to move.
    mark->runAction(look);
    look->play(on ? "on" : "off", false);
    if (on) pop(*mark, 1.3f);
}

void GameUI::setFaultTimes(int faults) {
    // Only the newest mark is switched on, so the caller has to report 1, 2 and 3 in turn.
    markFault(faults, true);
    playEffect("goldPig/fault");
    Node* const flash = find<Node>("red");
    // A fault within about a second of the last one would otherwise be cut short by the earlier
    // flash's hide().
    flash->stopAllActions();
    flash->setVisible(true);
    flash->setOpacity(0);
    flash->runAction(act::sequence({act::fadeIn(0.02f), act::fadeOut(1), act::hide()}));
    if (faults < mostFaults) return;
    // Paused and not stopped, so resumeTimer() can continue with the seconds that are left.
    leftTimeText->pause();  // the player may buy another try
    endGoldPig(100, "losemix", false);
}

// ---- Coins

void GameUI::setComboMode(bool on) {
    // comboStars doubles as the combo state. Without this test, each repeated call would restart
    // the music.
    if (on == bool(comboStars)) return;
    playMusic(on ? comboMusic : usualMusic);
    Node* const glow = find<Node>("golden");
    // The glow repeats forever and has to be stopped explicitly.
    glow->stopAllActions();
    glow->setVisible(on);
    if (!on) {
        comboStars->removeFromParent();
        comboStars = nullptr;
        return;
    }
    glow->setOpacity(0);
    glow->runAction(act::repeatForever(act::sequence({act::fadeIn(1), act::fadeOut(1)})));

    Node* const panel = find<Node>("GoldPigPanel");
    comboStars = Node::create();
    comboStars->setPosition({panel->getContentSize().width / 2, panel->getContentSize().height / 2});
    panel->addChild(comboStars);
    for (const float place : {-100, 0, 100}) {
        const RefPtr<LoadEffect> stars = LoadEffect::create("Riruvudur/2022Skill/Promotion/PromotionStar.csb");
        stars->setPosition({place, 0});
        // Mirrors the right-hand stars.
        if (place > 0) stars->setScaleX(-1);
        stars->playLoop("play");
        comboStars->addChild(stars);
    }
}

void GameUI::setCoinNum(int coins) {
    auto* const counter = find<ui::Text>("coinNumText");
    counter->setString(std::to_string(coins));
    pop(*counter, 1.3f);
}

// The counter's position is relative to its parent, so the parent converts it to world space.
Vec2 GameUI::getCoinPlace() const {
    const Node* counter = find<Node>("coinNumText");
    return counter->getParent()->convertToWorldSpace(counter->getPosition());
}

// ---- Another try

void GameUI::retryGoldPig() {
    goldPigRetried = true;
    for (int fault = 1; fault <= mostFaults; ++fault) markFault(fault, false);
    // Shows 3, 2, 1 and 0 for a second each, so play resumes after four seconds.
    countRetry(3);
}

void GameUI::countRetry(int number) {
    // Tests for a negative number, so 0 is still shown.
    if (number < 0) return resumeTimer();
    centerText->setString(std::to_string(number));
    pop(*centerText, 1.2f);
    playEffect("count");
    runAction(act::sequence({act::delay(1), act::call([=, this] { countRetry(number - 1); })}));
}

// The first shot comes together with the clock.
void GameUI::resumeTimer() {
    centerText->setString("");
    playMusic(usualMusic);
    // The match resumes two seconds before the clock, so its lead-in costs the player no time.
    match->resumeGoldPig();
    runAction(act::sequence({act::delay(2), act::call([this] { leftTimeText->resume(); })}));
}
