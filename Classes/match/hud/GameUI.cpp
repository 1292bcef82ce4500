#include "match/hud/GameUI.h"

#include "core/Global.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/draw/Sprite.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Window.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "match/GameLayer.h"
#include "match/hud/PauseLayer.h"
#include "match/hud/TryAgainLayer.h"
#include "simulation/avatar/ExpressionNode.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/PopUpLayerNew.h"
#include "ui/dialogs/Tips.h"

namespace {

constexpr int pauseTag = 543;
constexpr int abovePlay = 99;
constexpr float rulesShown = 1.5f, betweenWarnings = 0.45f;  // one rises out of the way of the next

std::string scoreText(int left, int right) { return std::to_string(left) + ":" + std::to_string(right); }

std::string sceneFile() {
    const bool large = Window::In()->getFrameSize() == Size{2048, 1536};
    return large ? "GameUI/GameUI_Large.csb" : "GameUI/GameUI.csb";
}

}  // namespace

// ---- Building

bool GameUI::init(GameLayer& itsMatch) {
    if (!BaseLayer::init()) return false;
    match = &itsMatch;
    initRootNode(sceneFile(), true);
    leftButton.sprite = find<Sprite>("leftBtn");
    rightButton.sprite = find<Sprite>("rightBtn");
    expressions = find<ExpressionNode>("ExpressionNode");
    expressions->localMatch = true;
    bindButtons();
    setScoreUI(0, 0);
    setSetsScore();
    showDrinks();
    showForMode();
    Global::In().keyBackControl.clear();
    addKeyboardEventListener();
    return true;
}

void GameUI::bindButtons() {
    setTouchEnabled(true);
    auto* const pause = find<ui::Button>("pauseBtn");
    auto* const energyDrink = find<ui::Button>("propBtn");
    for (ui::Button* button : {pause, energyDrink}) enableButtonScaleAct(button, 0.1f);
    pause->addClickEventListener([this](Node&) { pauseCallBack(true); });
    energyDrink->addClickEventListener([this](Node&) { drink(); });
    find<ui::Button>("oneMoreButton")->setEnabled(false);
    find<ui::Button>(find<Node>("tutorialModeBtn"), "btn")->addClickEventListener([this](Node&) {
        match->setHelpLineMode(!match->isHelpLineOn());
    });
}

void GameUI::showForMode() {
    const HudParts& parts = match->mode.hud;
    const bool lesson = match->settings.lesson;
    display({"wifiStateNode"}, false);  // until the server has answered
    display({"pauseBtn"}, parts.pause);
    expressions->setVisible(parts.emotes && !lesson);
    if (lesson) display({"propBtn"}, false);
    if (!parts.score) display({"eduNodeRight", "ScorePanel"}, false);
    if (match->mode.rival == Rival::GoldPig) initGoldPig();
}

void GameUI::bindPlayerState(PlayerControl* left, PlayerControl* right) {
    if (left) left->stateBar.initNode(find<Node>("eduNodeLeft"));
    if (right) right->stateBar.initNode(find<Node>("eduNodeRight"));
}

void GameUI::gameStart() {
    bindHitButton("hitShort", ActType::ShortHit);
    bindHitButton("hitLong", ActType::LongHit);
    bindHitButton("smashBtn", ActType::JumpSmash);
    Events::notifications().removeAllOf(this);
    Events::notifications().listen(
        "AdShowed", [this](void*) { pauseCallBack(false); }, this);
}

// ---- What there is to see

void GameUI::display(std::initializer_list<const char*> names, bool shown) {
    for (const char* name : names) find<Node>(name)->setVisible(shown);
}

void GameUI::setAllUIDisplay(bool shown) {
    setMoveBtnDisplay(shown);
    display({"hitShort", "hitLong", "smashBtn", "oneMoreButton", "pauseBtn"}, shown);
    display({"eduNodeLeft", "eduNodeRight", "ScorePanel"}, shown);
}

void GameUI::setMoveBtnDisplay(bool shown) { display({"leftBtn", "rightBtn", "Buttons-BG2"}, shown); }

void GameUI::hideTutorialModeNode() { display({"tutorialModeBtn"}, false); }

void GameUI::setTutorialModeBtnState(bool on) {
    const RefPtr<Timeline> look = Timeline::load("TutorialANM/HelpLineNode.csb");
    find<Node>("tutorialModeBtn")->runAction(look);
    if (look) look->play(on ? "on" : "off", false);
}

// ---- The buttons to walk. The layer serves them itself, so that a thumb can slide from one to the other.

void GameUI::MoveButton::show(bool pressed) const {
    sprite->setPicture(std::string(picture) + (pressed || !enabled ? "Btn-OFF.png" : "Btn.png"));
    sprite->setOpacity(enabled ? 255 : 127);
}

void GameUI::MoveButton::enable(bool on) {
    enabled = on;
    show(false);
}

void GameUI::setLeftBtnEnable(bool on) { leftButton.enable(on); }
void GameUI::setRightBtnEnable(bool on) { rightButton.enable(on); }

// The finger that has come last steers, until it is lifted.
bool GameUI::pressMoveButton(const Touch& touch) {
    for (const MoveButton* button : {&leftButton, &rightButton}) {
        const bool usable = button->enabled && button->sprite->isVisible();
        if (!usable || !CommonUtils::isTouchedNode(button->sprite, touch)) continue;
        moveTouchId = touch.getID();
        walk(button->move);
        return true;
    }
    return false;
}

void GameUI::walk(ActType move) {
    leftHeld = move == ActType::MoveLeft;
    rightHeld = move == ActType::MoveRight;
    leftButton.show(leftHeld);
    rightButton.show(rightHeld);
    match->getPlayer()->pushNextAction(move);
}

bool GameUI::onTouchBegan(Touch& touch) {
    if (!pressMoveButton(touch) && expressions->isVisible()) expressions->close();
    return true;
}

void GameUI::onTouchMoved(Touch& touch) { pressMoveButton(touch); }

void GameUI::onTouchEnded(Touch& touch) {
    if (touch.getID() != moveTouchId) return;
    moveTouchId = -1;
    walk(ActType::Stop);
}

// A finger can leave the window without being lifted there: nobody must run on by himself then.
void GameUI::onTouchCancelled(Touch& touch) { onTouchEnded(touch); }

// ---- The buttons to hit

// A press counts as soon as the finger is down.
void GameUI::bindHitButton(const std::string& name, ActType act) {
    find<ui::Button>(name)->addTouchEventListener([this, act](Node&, TouchPhase phase) {
        if (phase == TouchPhase::Began) match->getPlayer()->pushNextAction(act);
    });
}

void GameUI::setSmashEnabled(bool on) { find<ui::Button>("smashBtn")->setEnabled(on); }

// ---- Energy drinks. What was drunk is paid when the match is settled.

int GameUI::drinksLeft() const { return match->settings.energyDrinks - drinksUsed; }

void GameUI::showDrinks() { find<ui::Text>("propNumText")->setString("x" + std::to_string(drinksLeft())); }

void GameUI::drink() {
    if (drinksLeft() <= 0 || pauseLocked) return;  // nor does it help any more once the match is over
    SoundControl::sharedCenter()->myPlayEffect("levelup2");
    match->getPlayer()->pushNextAction(ActType::Drink);
    KeyValueStore::set("usePropCnt", ++drinksUsed);
    showDrinks();
}

// ---- The score

void GameUI::setScoreUI(int left, int right) { find<ui::Text>("scoreNumTxt")->setString(scoreText(left, right)); }

void GameUI::setScore(int left, int right) {
    setScoreUI(left, right);
    const Stake stake = getStake({left, right}, {match->playerSets, match->opponentSets}, match->settings.length);
    if (stake != Stake::Point) pointsAnimation(left, right, stake);
}

void GameUI::setSetsScore() {
    find<ui::Text>("roundScore1")->setString(std::to_string(match->opponentSets));
    find<ui::Text>("roundScore2")->setString(std::to_string(match->playerSets));
}

// ---- News

// All news stands in one place: what comes while something else is told waits for its end.
LoadEffect& GameUI::tell(const std::string& animation) {
    if (news) {
        news->pushFrames(animation, false);
        return *news;
    }
    const RefPtr<LoadEffect> board = LoadEffect::create("GameUI/GameInfo.csb");
    board->setPosition({getContentSize().width / 2, getContentSize().height / 2});
    addChild(board);
    board->playThenDelete(animation);
    news = board;
    return *board;
}

void GameUI::pointsAnimation(int left, int right, Stake stake) {
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    LoadEffect& board = tell("Set1");
    setTextWithLanguage(find<ui::Text>(&board, "setTitleTxt"), stake == Stake::Match ? 436 : 437, 30);
    find<ui::Text>(&board, "setInfoTxt")->setString(scoreText(left, right));
}

void GameUI::setsAnimation(int setNumber) {
    SoundControl::sharedCenter()->myPlayEffect("Set");
    if (setNumber <= 1) {
        introduceMatch();
    } else {
        LoadEffect& board = tell("Set1");
        setTextWithLanguage(find<ui::Text>(&board, "setTitleTxt"), setNumber == 2 ? 320 : 321, 30);
        find<ui::Text>(&board, "setInfoTxt")->setString(scoreText(match->playerSets, match->opponentSets));
    }
    setSetsScore();
    pauseLocked = false;
}

void GameUI::introduceMatch() {
    const MatchLength& length = match->settings.length;
    LoadEffect& board = tell("Start");
    setTextWithLanguage(find<ui::Text>(&board, "popupText1"), length.sets == 1 || length.points == 5 ? 600 : 601, 25);
    setTextWithLanguage(find<ui::Text>(&board, "popupText2"), length.sets == 1 ? 602 : 603, 25);
    board.deleteInEnd(false);
    board.runAction(act::sequence({act::delay(rulesShown), act::callWithNode(closeInfoBoard)}));
}

void GameUI::closeInfoBoard(Node& board) { static_cast<LoadEffect&>(board).playThenDelete("StartOver"); }

void GameUI::outAnimation() {
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    tell("Out");
}

void GameUI::showEmote(ExpressionType type) { expressions->addExpressionOnGameScene(false, type); }

void GameUI::setWifiState(int ms) {
    constexpr Color3B white, orange = Color3B::hex(0xFFA94D), green = Color3B::hex(0x7FDFA0);
    auto* const ping = find<ui::Text>("PingTxt");
    ping->setString(ms >= 1000 ? "--ms" : std::to_string(ms) + "ms");
    ping->setColor(ms >= 1000 ? white : ms > 100 ? orange : green);
    display({"wifiStateNode"}, match->mode.hud.ping);
}

// ---- What the player is told

void GameUI::warning() {
    if (!warningArmed) return;
    warningArmed = false;
    runAction(act::sequence({act::delay(betweenWarnings), act::call([this] { warningArmed = true; })}));

    const RefPtr<ui::Text> toast = ui::Text::create();
    setTextWithLanguage(toast, 97, 30);
    toast->setOutline(5, Color3B::hex(0x1B2440));
    toast->setAnchorPoint({0, 0.5f});
    toast->setPosition({95, getContentSize().height - 200});  // beside the emotes
    toast->runAction(act::moveBy(1, {0, 100}));
    toast->runAction(act::sequence({act::delay(0.2f), act::fadeOut(0.8f), act::removeSelf()}));
    addChild(toast);
}

void GameUI::showEnduranceTips() {
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition({200, getContentSize().height - 20});
    addChild(tip);
    tip->setTipsWithAutoClose(1, 179, 5, false);
}

void GameUI::freeze(bool on) {
    match->frozen = on;
    for (const PlayerControl* control : {match->getPlayer(), match->getOpponent()}) {
        Skeleton* const figure = control ? control->avatar->getSkeleton() : nullptr;
        if (figure) on ? figure->pause() : figure->resume();
    }
}

// The match waits until the player has found the drinks, and takes the first one.
void GameUI::showPropTips() {
    const Node* button = find<Node>("propBtn");
    if (!button->isVisible() || drinksLeft() <= 0) return;
    const Vec2 place = button->getPosition();
    freeze(true);

    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->drawCircle(button->getContentSize().width, place);
    mask->touchCallback = [hud = weak(this)] {
        if (!hud) return;
        hud->freeze(false);
        hud->drink();
    };
    Director::In().getRunningScene()->addChild(mask, 0);

    const RefPtr<LoadEffect> ring = LoadEffect::create("TutorialANM/ANM_Pause_Birdie.csb");
    ring->setPosition(place);
    ring->playLoop("loop");
    mask->addChild(ring, abovePlay);
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition(place - Vec2{0, 60});
    mask->addChild(tip, abovePlay);
    tip->setTips(1, 992, false);
}

// ---- The pause

void GameUI::pauseCallBack(bool showAd) {
    if (paused || pauseLocked) return;
    paused = true;
    SoundControl::sharedCenter()->myPlayEffect("button");
    const auto answered = [this](bool quits) {
        paused = false;
        if (quits) quit();
    };
    addChild(PauseLayer::create(showAd, answered), abovePlay, pauseTag);
}

void GameUI::quit() {
    if (match->mode.lostByQuitting) return match->delayShowGameOver(false, true);
    pauseLocked = true;
    toMenu();
}

void GameUI::keyBackCallBack() { Global::In().keyBackControl.keyBackCalled(); }

// ---- The end

void GameUI::addTryAgainLayer(int tries) {
    const auto decided = [match = match](bool again) {
        if (!match) return;
        again ? match->boosterRestartRound() : match->delayShowGameOver(false, false);
    };
    match->addChild(TryAgainLayer::create(tries, decided), abovePlay);
}

void GameUI::showResult(bool win) {
    const std::string result = match->mode.rival == Rival::GoldPig ? std::to_string(match->coins)
                                                                   : scoreText(match->playerSets, match->opponentSets);
    const RefPtr<PopUpLayerNew> dialog = PopUpLayerNew::create(getStringWithId(win ? 99 : 100), result);
    dialog->showOnlyYesBtnWithInfo(getStringWithId(116), EN_POP_UP_BUTTON_STYLE::Orange);
    dialog->setButtonClickCallBackFunc([leave = match->mode.leave](int) { leave(); });
    addChild(dialog, abovePlay);
}
