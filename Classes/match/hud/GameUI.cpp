/*
 * Builds the match controls from a scene, turns touches and keys into acts and shows what the
 * match reports. Stroke buttons, move buttons and the keyboard all end in press(), which asks
 * isUsable() and then calls onAct; drinks take their own way through drink(). The flags set by
 * gameStart() and gameOver() decide what isUsable() lets through, so strokes stay without effect
 * until gameStart() has been called. Messages about points and sets share one board, which
 * announce() creates or extends. The pause, the result and the drink hint are laid over the HUD.
 */
#include "match/hud/GameUI.h"

#include <algorithm>

#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Window.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "match/hud/PauseLayer.h"
#include "match/settlement/Settlement.h"
#include "simulation/avatar/ExpressionNode.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "simulation/control/KeyBoardControl.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/Tips.h"

namespace {

constexpr int pauseTag = 543;
// Child order for whatever has to cover its siblings: the pause and the result over the HUD, the
// ring and the tip over the hint's mask.
constexpr int abovePlay = 99;
// A warning climbs 100 units in a second, so the next one starts 45 units below the last.
constexpr float rulesSeconds = 1.5f, warningInterval = 0.45f;  // by then the last warning has moved up

// HUD parts that reach into the court, with their area and a margin.
constexpr std::pair<const char*, Rect> covering[] = {{"ScorePanel", {{-30, -30}, {261, 165}}},
                                                     {"eduNodeLeft", {{-30, -125}, {510, 160}}},
                                                     {"eduNodeRight", {{-30, -125}, {510, 160}}},
                                                     {"ExpressionNode", {{-20, -230}, {136, 140}}}};
// From 255 down to the floor of 90 takes seven calls of fadeCoveringParts(), and as many back.
constexpr int fadedOpacity = 90, fadeStep = 25;  // per frame

struct StrokeButton {
    ActType act;
    const char* button;
};
// Read by bindButtons() for the touches and by isUsable() for the limits. An act that is missing
// here is treated as walking or stopping.
constexpr StrokeButton strokes[] = {
    {ActType::ShortHit, "hitShort"}, {ActType::LongHit, "hitLong"}, {ActType::JumpSmash, "smashBtn"}};

std::string scoreText(Score score) { return std::to_string(score.player) + ":" + std::to_string(score.opponent); }

// Only this exact frame size gets the large scene. Both scenes need the same part names, because
// the HUD finds its parts by name.
std::string sceneFile() {
    const bool large = Window::In()->getFrameSize() == Size{2048, 1536};
    return large ? "GameUI/GameUI_Large.csb" : "GameUI/GameUI.csb";
}

}  // namespace

// ---- Building

bool GameUI::init(const HudParts& parts) {
    if (!BaseLayer::init()) return false;
    // Has to come before the lookups below, which search the loaded scene.
    initRootNode(sceneFile(), true);
    leftButton.sprite = find<Sprite>("leftBtn");
    rightButton.sprite = find<Sprite>("rightBtn");
    expressions = find<ExpressionNode>("ExpressionNode");
    for (const auto& [name, area] : covering) {
        Node* const part = find<Node>(name);
        const Vec2 from = part->convertToWorldSpace(area.origin);
        const Vec2 to = part->convertToWorldSpace({area.right(), area.top()});
        // If a part is mirrored, its corners swap in x. At x = 1000 with a scale of -1,
        // eduNodeRight would reach from 1030 to 520; min and abs turn that into an area at 520
        // with a width of 510. The areas are computed once, so a part that moves later isn't
        // followed.
        covers.push_back({part, {{std::min(from.x, to.x), from.y}, {std::abs(to.x - from.x), to.y - from.y}}});
    }
    bindButtons();
    bindKeys();
    setScore({0, 0});
    setSetsScore({0, 0});
    // Shows "x0" until setDrinks() brings the number owned.
    showDrinks();
    showParts(parts);
    return true;
}

void GameUI::bindButtons() {
    setTouchEnabled(true);
    auto* const pause = find<ui::Button>("pauseBtn");
    auto* const energyDrink = find<ui::Button>("propBtn");
    for (ui::Button* button : {pause, energyDrink}) enableButtonScaleAct(button, 0.1f);
    onTap(*pause, [this] { pauseCallBack(true); });
    energyDrink->addClickEventListener([this](Node&) { drink(); });  // drink() plays its own sound
    // setSkillBtnsDisplay() can show this button, but it takes no taps.
    find<ui::Button>("oneMoreButton")->setEnabled(false);
    onTap(find<Node>("tutorialModeBtn"), "btn", [this] {
        // Tested at the tap, since the owner can set the callback only after create() has run
        // init().
        if (onHelpLine) onHelpLine();
    });
    // Strokes react to touch down, not to the release.
    for (const auto& [act, button] : strokes) {
        find<ui::Button>(button)->addTouchEventListener([this, act = act](Node&, TouchPhase phase) {
            if (phase == TouchPhase::Began) press(act);
        });
    }
}

// The keyboard reports through press() like the buttons. It also keeps held flags of its own,
// which resumeWalking() reads.
void GameUI::bindKeys() {
    keyboard = KeyBoardControl::create();
    keyboard->pushAct = [this](ActType act) { press(act); };
    addChild(keyboard);
}

// The ping is only noted here; setWifiState() shows its node with the first value. Hiding the
// emotes also keeps onTouchBegan() from closing them.
void GameUI::showParts(const HudParts& parts) {
    isPingShown = parts.ping;
    display({"wifiStateNode"}, false);  // until the server has answered
    display({"pauseBtn"}, parts.pause);
    display({"propBtn"}, parts.drinks);
    display({"eduNodeRight", "ScorePanel"}, parts.score);
    expressions->setVisible(parts.emotes);
}

// ---- Display

void GameUI::display(std::initializer_list<const char*> names, bool shown) {
    for (const char* name : names) find<Node>(name)->setVisible(shown);
}

// Either bar may be null; its side of the scene then stays as it is.
void GameUI::bindPlayerState(PlayerStateBar* left, PlayerStateBar* right) {
    if (left) left->initNode(find<Node>("eduNodeLeft"));
    if (right) right->initNode(find<Node>("eduNodeRight"));
}

void GameUI::setScore(Score points) {
    auto* const score = find<ui::Text>("scoreNumTxt");
    // The same score again returns here, so the bounce marks a real change.
    if (score->getString() == scoreText(points)) return;
    score->setString(scoreText(points));
    score->runAction(act::sequence({act::scaleTo(0.15f, 1.2f), act::scaleTo(0.15f, 1)}));
}

// The first label takes the opponent, the reverse of the order in scoreText().
void GameUI::setSetsScore(Score sets) {
    find<ui::Text>("roundScore1")->setString(std::to_string(sets.opponent));
    find<ui::Text>("roundScore2")->setString(std::to_string(sets.player));
}

void GameUI::fadeCoveringParts(std::initializer_list<Vec2> points) {
    for (const Cover& cover : covers) {
        // One point inside the area is enough to fade the part. Each call moves it a single step,
        // so the caller has to repeat it every frame.
        const bool isCovering = std::ranges::any_of(points, [&](Vec2 point) { return cover.area.contains(point); });
        const int opacity = cover.part->getOpacity() + (isCovering ? -fadeStep : fadeStep);
        // Clamped before the cast, because 255 + 25 = 280 would wrap to 24 in a uint8_t.
        cover.part->setOpacity(uint8_t(std::clamp(opacity, fadedOpacity, 255)));
    }
}

// Hiding a button also blocks its key, since isUsable() looks at visibility. Drinks, ping and
// emotes keep their state.
void GameUI::setAllUIDisplay(bool shown) {
    setTopUIDisplay(shown);
    setMoveBtnDisplay(shown);
    setHitBtnsDisplay(shown);
    setSkillBtnsDisplay(shown);
    display({"pauseBtn"}, shown);
}

void GameUI::setTopUIDisplay(bool shown) { display({"eduNodeLeft", "eduNodeRight", "ScorePanel"}, shown); }
void GameUI::setHitBtnsDisplay(bool shown) { display({"hitShort", "hitLong", "smashBtn"}, shown); }
void GameUI::setSkillBtnsDisplay(bool shown) { display({"oneMoreButton"}, shown); }
void GameUI::hideUI() { rootNode->setVisible(!rootNode->isVisible()); }

void GameUI::setMoveBtnDisplay(bool shown) { display({"leftBtn", "rightBtn", "Buttons-BG2"}, shown); }

void GameUI::hideTutorialModeNode() { display({"tutorialModeBtn"}, false); }

void GameUI::setTutorialModeBtnState(bool on) {
    const RefPtr<Timeline> animation = Timeline::load("TutorialANM/HelpLineNode.csb");
    find<Node>("tutorialModeBtn")->runAction(animation);
    animation->play(on ? "on" : "off", false);
}

// ---- Move buttons. The layer handles their touches itself, so that a finger can slide from one to the other.

void GameUI::MoveButton::show(bool pressed) const {
    // A disabled button borrows the pressed picture and is told apart by its half opacity.
    sprite->setPicture(std::string(picture) + (pressed || !enabled ? "Btn-OFF.png" : "Btn.png"));
    sprite->setOpacity(enabled ? 255 : 127);
}

void GameUI::MoveButton::enable(bool on) {
    enabled = on;
    show(false);
}

void GameUI::enable(MoveButton& button, bool on) {
    // Stop goes out first: once the button is disabled, press() would refuse its act and the
    // player would walk on. resumeWalking() then sends the held directions again, and those that
    // are now disabled are dropped.
    press(ActType::Stop);
    button.enable(on);
    resumeWalking();  // it may be held already
}

void GameUI::setLeftBtnEnable(bool on) { enable(leftButton, on); }
void GameUI::setRightBtnEnable(bool on) { enable(rightButton, on); }

// The latest touch controls walking, until it ends.
bool GameUI::pressMoveButton(const Touch& touch) {
    for (const MoveButton* button : {&leftButton, &rightButton}) {
        // A disabled button isn't skipped. Its hold is remembered, so that enable() can start the
        // walk while the finger is still down.
        if (!button->sprite->isVisible() || !CommonUtils::isTouchedNode(button->sprite, touch)) continue;
        moveTouchId = touch.getID();
        walk(button->move);
        return true;
    }
    return false;
}

// At most one held flag is set afterwards, and Stop clears both. They are set even if press()
// refuses the act, because they describe the finger and not the player.
void GameUI::walk(ActType move) {
    leftHeld = move == ActType::MoveLeft;
    rightHeld = move == ActType::MoveRight;
    leftButton.show(leftHeld);
    rightButton.show(rightHeld);
    press(move);
}

// Sends the held directions again, for the touch first and then for the keys. Each one still
// passes isUsable(), so nothing happens after the end of the match.
void GameUI::resumeWalking() {
    for (const ControlBase* control : {static_cast<ControlBase*>(this), static_cast<ControlBase*>(keyboard)}) {
        if (control->leftHeld) press(ActType::MoveLeft);
        if (control->rightHeld) press(ActType::MoveRight);
    }
}

bool GameUI::onTouchBegan(Touch& touch) {
    // A touch beside the move buttons closes the emotes. It is accepted all the same, so that its
    // later moves can slide onto a button.
    if (!pressMoveButton(touch) && expressions->isVisible()) expressions->close();
    return true;
}

// The result doesn't matter: a finger that slides off a button without reaching the other one
// keeps the player walking.
void GameUI::onTouchMoved(Touch& touch) { pressMoveButton(touch); }

void GameUI::onTouchEnded(Touch& touch) {
    // If finger 1 presses right while finger 0 rests on left, finger 1 takes over. Lifting finger
    // 0 is then ignored, and lifting finger 1 stops the player.
    if (touch.getID() != moveTouchId) return;
    moveTouchId = -1;
    walk(ActType::Stop);
}

// Touches that leave the window are cancelled: the player must stop then, too.
void GameUI::onTouchCancelled(Touch& touch) { onTouchEnded(touch); }

// ---- Enabled input

void GameUI::press(ActType act) {
    if (onAct && isUsable(act)) onAct(act);
}

// Keys obey the same limits as the buttons.
bool GameUI::isUsable(ActType act) const {
    const auto stroke = std::ranges::find(strokes, act, &StrokeButton::act);
    if (stroke != std::end(strokes)) {
        const auto* const button = find<ui::Button>(stroke->button);
        return started && !over && button->isVisible() && button->isEnabled();
    }
    // Stop passes even after the end of the match, so a walk can still be ended.
    if (act == ActType::Stop) return true;
    // Anything that isn't MoveLeft counts as MoveRight here, so acts other than strokes, stops and
    // moves mustn't come through press().
    const MoveButton& button = act == ActType::MoveLeft ? leftButton : rightButton;
    return !over && button.enabled && button.sprite->isVisible();
}

void GameUI::gameStart() {
    started = true;
    over = pauseLocked = false;
    // Removes the earlier listener first, so that a repeated call leaves one and not two.
    Events::notifications().removeAllOf(this);
    Events::notifications().listen(
        "AdShowed", [this](void*) { pauseCallBack(false); }, this);
}

void GameUI::gameOver() { over = pauseLocked = true; }

void GameUI::showResult(const RefPtr<Node>& result) {
    // The result becomes a child of the layer, not of rootNode, or it would be hidden along with
    // the HUD.
    rootNode->setVisible(false);
    addChild(result, abovePlay);
}

// Limits the smash key as well, through isUsable().
void GameUI::setSmashEnabled(bool on) { find<ui::Button>("smashBtn")->setEnabled(on); }

// ---- Energy drinks. Used ones are counted on the device until deductUsedDrinks() deducts them.

void GameUI::setDrinks(int owned) {
    drinksOwned = owned;
    // The limit keeps drinksLeft() from going negative: with 3 stored and 2 owned, 2 count as used
    // and none are left.
    drinksUsed = std::min(loadUsedDrinks(), owned);  // used before this screen opened, but not deducted yet
    showDrinks();
}

void GameUI::showDrinks() { find<ui::Text>("propNumText")->setString("x" + std::to_string(drinksLeft())); }

void GameUI::drink() {
    if (drinksLeft() <= 0 || over) return;  // it no longer helps once the match is over
    SoundControl::sharedCenter()->myPlayEffect("levelup2");
    // Calls onAct directly, because isUsable() would judge a drink by the right move button.
    if (onAct) onAct(ActType::Drink);
    // Stored with every drink, so the next setDrinks() subtracts it even if the match is never
    // finished.
    KeyValueStore::set(drinksUsedKey, ++drinksUsed);
    showDrinks();
}

// ---- Announcements

// They share one place: while one is shown, the next one is queued, without a sound.
LoadEffect& GameUI::announce(const std::string& animation, const char* sound) {
    if (announcement) {
        announcement->pushFrames(animation, false);
        return *announcement;
    }
    SoundControl::sharedCenter()->myPlayEffect(sound);
    const RefPtr<LoadEffect> board = LoadEffect::create("GameUI/GameInfo.csb");
    board->setPosition({getContentSize().width / 2, getContentSize().height / 2});
    addChild(board);
    board->playThenDelete(animation);
    // The tree owns the board. This weak pointer becomes null once the board is deleted, and the
    // next announcement then creates a new one.
    announcement = board;
    return *board;
}

void GameUI::pointsAnimation(Score points, Stake stake) {
    LoadEffect& board = announce("Set1", "popUp");
    setTextWithLanguage(find<ui::Text>(&board, "setTitleTxt"),
                        stake == Stake::Match ? text::matchPoint : text::gamePoint, 30);
    find<ui::Text>(&board, "setInfoTxt")->setString(scoreText(points));
}

void GameUI::setsAnimation(int setNumber, Score sets, const MatchLength& length) {
    setSetsScore(sets);
    // A new set allows the pause again.
    pauseLocked = false;
    if (setNumber <= 1) return introduceMatch(length);
    LoadEffect& board = announce("Set1", "Set");
    CommonUtils::localizeText(find<ui::Text>(&board, "setTitleTxt"),
                              fillText(getStringWithId(text::gameNumber), {setNumber}), 30);
    find<ui::Text>(&board, "setInfoTxt")->setString(scoreText(sets));
}

void GameUI::introduceMatch(const MatchLength& length) {
    LoadEffect& board = announce("Start", "Set");
    const std::string points = fillText(getStringWithId(text::firstToPoints), {length.points});
    // For 3 sets the text gets 3 and 3 / 2 + 1 = 2, the sets needed to win; for 5 it gets 5 and 3.
    const std::string sets = fillText(getStringWithId(length.sets == 1 ? text::oneGameDecides : text::bestOf),
                                      {length.sets, length.sets / 2 + 1});
    CommonUtils::localizeText(find<ui::Text>(&board, "popupText1"), points, 25);
    CommonUtils::localizeText(find<ui::Text>(&board, "popupText2"), sets, 25);
    // announce() has asked for deletion after the animation. The rules have to stay readable for
    // longer, so closeInfoBoard() deletes the board instead.
    board.deleteInEnd(false);
    board.runAction(act::sequence({act::delay(rulesSeconds), act::callWithNode(closeInfoBoard)}));
}

// The cast holds because introduceMatch() runs this action on a LoadEffect.
void GameUI::closeInfoBoard(Node& board) { static_cast<LoadEffect&>(board).playThenDelete("StartOver"); }

void GameUI::outAnimation() { announce("Out", "popUp"); }

void GameUI::showEmote(ExpressionType type) { expressions->addExpressionOnGameScene(false, type); }

void GameUI::setWifiState(int ms) {
    constexpr Color3B white, orange = Color3B::hex(0xFFA94D), green = Color3B::hex(0x7FDFA0);
    auto* const ping = find<ui::Text>("PingTxt");
    // From 1000 ms on no number is shown. Below that, 101 is orange and 100 still green.
    ping->setString(ms >= 1000 ? "--ms" : std::to_string(ms) + "ms");
    ping->setColor(ms >= 1000 ? white : ms > 100 ? orange : green);
    display({"wifiStateNode"}, isPingShown);
}

// ---- Hints

void GameUI::warning() {
    if (!warningArmed) return;
    // Calls during the interval are dropped, not queued, so a warning repeated every frame doesn't
    // pile up texts.
    warningArmed = false;
    runAction(act::sequence({act::delay(warningInterval), act::call([this] { warningArmed = true; })}));

    const RefPtr<ui::Text> toast = ui::Text::create();
    setTextWithLanguage(toast, text::outOfStamina, 30);
    toast->setOutline(5, Color3B::hex(0x1B2440));
    // Anchored at the left edge, so a longer translation grows to the right.
    toast->setAnchorPoint({0, 0.5f});
    toast->setPosition({95, getContentSize().height - 200});  // beside the emotes
    toast->runAction(act::moveBy(1, {0, 100}));
    // 0.2 + 0.8 seconds match the one second of the climb, after which the text removes itself.
    toast->runAction(act::sequence({act::delay(0.2f), act::fadeOut(0.8f), act::removeSelf()}));
    addChild(toast);
}

void GameUI::showEnduranceTips() {
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition({100, getContentSize().height - 20});
    addChild(tip);
    tip->setTipsWithAutoClose(Tips::Beside, text::lowOnStamina, 5, false);
}

bool GameUI::showPropTips(std::function<void()> taken) {
    const Node* button = find<Node>("propBtn");
    // A hidden button is refused like an empty stock, because the mask would point at nothing.
    if (!button->isVisible() || drinksLeft() <= 0) return false;
    const Vec2 place = button->getPosition();

    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->drawCircle(button->getContentSize().width, place);
    // ifAlive() guards against a tap that comes after this HUD is gone. The callback runs before
    // the drink is counted and reported.
    mask->touchCallback = ifAlive(this, [this, taken = std::move(taken)] {
        taken();
        drink();
    });
    openPopUp(mask);

    const RefPtr<LoadEffect> ring = LoadEffect::create("TutorialANM/ANM_Pause_Birdie.csb");
    ring->setPosition(place);
    ring->playLoop("loop");
    // Ring and tip belong to the mask, so they disappear with it.
    mask->addChild(ring, abovePlay);
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition(place + Vec2{0, 60});
    mask->addChild(tip, abovePlay);
    tip->setTips(Tips::Above, text::tapTheDrink, false);
    return true;
}

// ---- The pause

void GameUI::pauseCallBack(bool showAd) {
    // An ad can be reported while the pause is already open; the flag prevents a second layer.
    if (paused || pauseLocked) return;
    paused = true;
    const auto answered = [this](bool quits) {
        // Reset before onQuit, which may remove this HUD.
        paused = false;
        if (quits && onQuit) onQuit();
    };
    addChild(PauseLayer::create(showAd, answered), abovePlay, pauseTag);
}
