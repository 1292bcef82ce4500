/*
 * Extends the match HUD for a run in which coins are collected, with the time left, faults, coins
 * and combos. It keeps no clock or counts: the caller passes each new value, which is turned into
 * text, sound and animation here. The text in the centre is created by init() and shared by
 * countDown(), showEnd() and resumeRun(). A gain flies to the counter first and updates it on
 * arrival, while setCoinNum() changes it at once.
 */
#include "match/hud/GoldPigUI.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr Color4B warningRed = {255, 54, 54}, timeUpYellow = {252, 255, 34};
constexpr Color3B gold = {255, 186, 0};
constexpr int marks = 3;
// Subtracted from the counter's position, so a gain ends 75 units below it.
constexpr Vec2 belowCounter = {0, 75};  // keeps gain and counter readable
constexpr const char* usualMusic = "goldPig/bgmN";
constexpr const char* comboMusic = "goldPig/bgmC";

void pop(Node& node, float size) { node.runAction(act::sequence({act::scaleTo(0.2f, size), act::scaleTo(0.1f, 1)})); }

void playMusic(const char* music) {
    SoundControl::sharedCenter()->myStopBackMusic();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(music, true);
}

void playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }

RefPtr<ui::Text> createNumber(const std::string& text, float size) {
    const RefPtr<ui::Text> label = ui::Text::create(text, titlingFont, size);
    label->setColor(gold);
    label->setOutline(4, TextStyle().outlineColour);
    return label;
}

}  // namespace

bool GoldPigUI::init(const HudParts& parts) {
    // The base class loads the scene and applies `parts`; what follows overrides some of that, so
    // it has to come later.
    if (!GameUI::init(parts)) return false;
    display({"eduNodeLeft", "oneMoreButton"}, false);
    display({"GoldPigPanel"}, true);
    // With the buttons disabled, isUsable() refuses the matching keys as well.
    for (const char* name : {"hitShort", "hitLong"}) find<ui::Button>(name)->setEnabled(false);
    find<ui::Text>("coinNumText")->setString("0");
    setTextWithLanguage(find<ui::Text>("leftTime"), text::timeLeft);
    // Zero switches all marks off without a sound or a flash.
    setFaultTimes(0);

    Node* const panel = find<Node>("GoldPigPanel");
    centerText = ui::Text::create("", getFont(), 150);
    centerText->setShadow(true);
    centerText->setOutline(20, TextStyle().outlineColour);
    centerText->setPosition({panel->getContentSize().width / 2, panel->getContentSize().height / 2 + 50});
    panel->addChild(centerText);

    Node* const rules = find<Node>("gameIntro");
    rules->setVisible(true);
    rules->setScaleY(0);
    // The last step hides the folded rules, 5.3 seconds after the start.
    rules->runAction(act::sequence({act::scaleTo(0.2f, 1), act::delay(5), act::scaleTo(0.1f, 1, 0), act::hide()}));
    playMusic(usualMusic);
    return true;
}

// ---- Time

void GoldPigUI::setLeftSeconds(int seconds) {
    find<ui::Text>("leftTime")->setString(getStringWithId(text::timeLeft) + ": " + std::to_string(seconds));
}

void GoldPigUI::countDown(int number) {
    // Set each time, because showEnd() may have left the text yellow.
    centerText->setTextColor(warningRed);
    centerText->setString(std::to_string(number));
    pop(*centerText, 1.2f);
    playEffect("count");
}

void GoldPigUI::showEnd(bool timeUp) {
    centerText->setTextColor(timeUp ? timeUpYellow : warningRed);
    centerText->setString(getStringWithId(timeUp ? text::timeIsUp : text::defeat));
    pop(*centerText, 1.2f);
    SoundControl::sharedCenter()->myStopBackMusic();
    playEffect(timeUp ? "victoryver5" : "losemix");
}

void GoldPigUI::resumeRun() {
    // Takes away what showEnd() wrote; the music has to be started again because showEnd() stopped
    // it.
    centerText->setString("");
    playMusic(usualMusic);
}

// ---- Faults

void GoldPigUI::setFaultTimes(int faults) {
    // Sets every mark from the total: 2 gives on, on, off. A lower total therefore clears marks
    // again.
    for (int number = 1; number <= marks; ++number) markFault(number, number <= faults);
    if (faults == 0) return;
    // Only the newest mark bounces. The total mustn't exceed `marks`, as 4 would look for a
    // faultNode4.
    pop(*find<Node>("faultNode" + std::to_string(faults)), 1.3f);
    playEffect("goldPig/fault");
    Node* const flash = find<Node>("red");
    // Ends an earlier flash, whose hide() would otherwise cut off this one.
    flash->stopAllActions();
    flash->setVisible(true);
    flash->setOpacity(0);
    flash->runAction(act::sequence({act::fadeIn(0.02f), act::fadeOut(1), act::hide()}));
}

void GoldPigUI::markFault(int number, bool on) {
    const RefPtr<Timeline> animation = Timeline::load("Riruvudur/GameUI/faultNode.csb");
    find<Node>("faultNode" + std::to_string(number))->runAction(animation);
    animation->play(on ? "on" : "off", false);
}

// ---- Coins

void GoldPigUI::setCoinNum(int coins) {
    auto* const counter = find<ui::Text>("coinNumText");
    counter->setString(std::to_string(coins));
    pop(*counter, 1.3f);
}

void GoldPigUI::showGain(int gain, int coins, Vec2 at) {
    const RefPtr<ui::Text> label = createNumber("+" + std::to_string(gain), 40);
    const RefPtr<Sprite> coin = Sprite::create("Riruvudur/ShareRes/res/IconCoin.png");
    coin->setScale(0.6f);
    coin->setPosition({label->getContentSize().width + 30, label->getContentSize().height / 2});
    // As a child of the number, the coin moves and disappears with it.
    label->addChild(coin);
    label->setPosition(at);
    addChild(label);

    const Node* counter = find<Node>("coinNumText");
    // The goal is in world space but the label moves within this layer, so the layer has to lie
    // unscaled at the origin.
    const Vec2 place = counter->getParent()->convertToWorldSpace(counter->getPosition()) - belowCounter;
    // The flight takes a second per 500 units: 600 units away means 1.2 seconds, after half a
    // second of rising and waiting. The counter then gets the total passed in, not a sum made
    // here.
    label->runAction(act::sequence(
        {act::moveBy(0.3f, {0, 50}), act::delay(0.2f), act::easeSineOut(act::moveTo(at.distance(place) / 500, place)),
         act::call([=, this] { setCoinNum(coins); }), act::fadeOut(0.2f), act::removeSelf()}));
}

void GoldPigUI::showCombo(int combo, Vec2 at) {
    const RefPtr<ui::Text> label = createNumber("combo", 30), count = createNumber("x" + std::to_string(combo), 40);
    count->setAnchorPoint({0, 0});
    count->setPosition({label->getContentSize().width + 10, -5});
    label->addChild(count);
    label->setPosition(at);
    // Starts at three times its size, shrinks slightly below normal and settles, all in 0.15
    // seconds. The count is a child and scales along.
    label->setScale(3);
    label->runAction(
        act::sequence({act::scaleTo(0.1f, 0.9f), act::scaleTo(0.05f, 1), act::delay(0.6f), act::removeSelf()}));
    addChild(label);
}

void GoldPigUI::setComboMode(bool on) {
    // The stars exist exactly while the combo is on, so they serve as its state and a repeated
    // call changes nothing.
    if (on == bool(comboStars)) return;
    playMusic(on ? comboMusic : usualMusic);
    Node* const glow = find<Node>("golden");
    glow->stopAllActions();
    glow->setVisible(on);
    if (!on) {
        // Removing the container takes all three stars with it.
        comboStars->removeFromParent();
        comboStars = nullptr;
        return;
    }
    // Starts invisible, so the first fade-in doesn't begin with a jump.
    glow->setOpacity(0);
    glow->runAction(act::repeatForever(act::sequence({act::fadeIn(1), act::fadeOut(1)})));

    Node* const panel = find<Node>("GoldPigPanel");
    comboStars = Node::create();
    comboStars->setPosition({panel->getContentSize().width / 2, panel->getContentSize().height / 2});
    panel->addChild(comboStars);
    for (const float place : {-100, 0, 100}) {
        const RefPtr<LoadEffect> stars = LoadEffect::create("Riruvudur/2022Skill/Promotion/PromotionStar.csb");
        stars->setPosition({place, 0});
        // The stars at 100 are mirrored to face the other way from those at -100.
        if (place > 0) stars->setScaleX(-1);
        stars->playLoop("play");
        comboStars->addChild(stars);
    }
}
