#include "match/hud/GameUI.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Button.h"
#include "match/GameLayer.h"
#include "match/NextMatch.h"
#include "simulation/avatar/ExpressionNode.h"
#include "simulation/control/GameClientServer.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"
#include "ui/dialogs/PopUpLayerNew.h"

namespace {

std::string scoreText(int left, int right) { return std::to_string(left) + ":" + std::to_string(right); }

}  // namespace

bool GameUI::init(GameLayer& itsMatch) {
    if (!BaseLayer::init()) return false;
    match = &itsMatch;
    initRootNode("GameUI/GameUI.csb", true);
    for (const char* name : {"pauseBtn", "propBtn", "wifiStateNode"}) find<Node>(name)->setVisible(false);
    const GameMode mode = itsMatch.settings.mode;
    auto* const emotes = find<ExpressionNode>("ExpressionNode");
    emotes->localMatch = true;
    emotes->setVisible(mode == GameMode::League);
    if (mode == GameMode::Training || mode == GameMode::GoldPig) {
        find<Node>("eduNodeRight")->setVisible(false);
        find<Node>("ScorePanel")->setVisible(false);
    }
    if (mode == GameMode::GoldPig) {
        find<Node>("eduNodeLeft")->setVisible(false);
        find<Node>("GoldPigPanel")->setVisible(true);
        setCoinNum(0);
    }
    return true;
}

void GameUI::bindPlayerState(PlayerControl* left, PlayerControl* right) {
    if (left) left->stateBar.initNode(find<Node>("eduNodeLeft"));
    if (right) right->stateBar.initNode(find<Node>("eduNodeRight"));
}

void GameUI::gameStart() {
    setTouchEnabled(true);
    bindHitButton("hitShort", ActType::ShortHit);
    bindHitButton("hitLong", ActType::LongHit);
    bindHitButton("smashBtn", ActType::JumpSmash);
}

// ---- Buttons

// A press counts as soon as the finger is down.
void GameUI::bindHitButton(const std::string& name, ActType act) {
    find<ui::Button>(name)->addTouchEventListener([act](Node&, TouchPhase phase) {
        if (phase == TouchPhase::Began) GameClientServer::In().pushAct(act, LeftSide);
    });
}

void GameUI::setSmashEnabled(bool on) { find<ui::Button>("smashBtn")->setEnabled(on); }

bool GameUI::pressMoveButton(const Touch& touch) {
    for (const ActType move : {ActType::MoveLeft, ActType::MoveRight}) {
        const char* name = move == ActType::MoveLeft ? "leftBtn" : "rightBtn";
        if (!CommonUtils::isTouchedNode(find<Node>(name), touch)) continue;
        moveTouchId = touch.getID();
        GameClientServer::In().pushAct(move, LeftSide);
        showMoveButtons(move);
        return true;
    }
    return false;
}

bool GameUI::onTouchBegan(Touch& touch) {
    pressMoveButton(touch);
    return true;
}

void GameUI::onTouchMoved(Touch& touch) { pressMoveButton(touch); }

void GameUI::onTouchEnded(Touch& touch) {
    if (touch.getID() != moveTouchId) return;
    moveTouchId = -1;
    GameClientServer::In().pushAct(ActType::Stop, LeftSide);
    showMoveButtons(ActType::Stop);
}

void GameUI::showMoveButtons(ActType pressed) {
    const std::string folder = "GameUI/Images/IG-";
    find<Sprite>("leftBtn")->setPicture(folder + (pressed == ActType::MoveLeft ? "LeftBtn-OFF.png" : "LeftBtn.png"));
    find<Sprite>("rightBtn")
        ->setPicture(folder + (pressed == ActType::MoveRight ? "RightBtn-OFF.png" : "RightBtn.png"));
}

// ---- The score

void GameUI::setScore(int left, int right) { find<ui::Text>("scoreNumTxt")->setString(scoreText(left, right)); }

void GameUI::setSetsScore() {
    find<ui::Text>("roundScore1")->setString(std::to_string(match->opponentSets));
    find<ui::Text>("roundScore2")->setString(std::to_string(match->playerSets));
}

void GameUI::setsAnimation(int setNumber) {
    SoundControl::sharedCenter()->myPlayEffect("Set");
    const RefPtr<LoadEffect> board = LoadEffect::create("GameUI/GameInfo.csb");
    board->setPosition({getContentSize().width / 2, getContentSize().height / 2});
    addChild(board);
    if (setNumber == 1) {
        board->play("Start");
        board->runAction(act::sequence({act::delay(1.5f), act::callWithNode([](Node& node) {
                                            static_cast<LoadEffect&>(node).playThenDelete("StartOver");
                                        })}));
    } else {
        setTextWithLanguage(find<ui::Text>(board, "setTitleTxt"), setNumber == 2 ? 320 : 321);
        find<ui::Text>(board, "setInfoTxt")->setString(scoreText(match->playerSets, match->opponentSets));
        board->playThenDelete("Set1");
    }
    setSetsScore();
    pauseLocked = false;
}

void GameUI::outAnimation() {
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    const RefPtr<LoadEffect> board = LoadEffect::create("GameUI/GameInfo.csb");
    board->setPosition({getContentSize().width / 2, getContentSize().height / 2});
    addChild(board);
    board->playThenDelete("Out");
}

void GameUI::showEmote(ExpressionType type) {
    find<ExpressionNode>("ExpressionNode")->addExpressionOnGameScene(false, type);
}

void GameUI::addTryAgainLayer(int) { match->delayShowGameOver(false, false); }

void GameUI::showResult(bool win) {
    const RefPtr<PopUpLayerNew> result =
        PopUpLayerNew::create(getStringWithId(win ? 99 : 100), scoreText(match->playerSets, match->opponentSets));
    result->showOnlyYesBtnWithInfo(getStringWithId(116), EN_POP_UP_BUTTON_STYLE::Orange);
    result->setButtonClickCallBackFunc([win, mode = match->settings.mode](int) {
        if (mode == GameMode::League) NextMatch::remember(win);
        NextMatch::start(mode);
    });
    addChild(result);
}

// ---- The gold pig

void GameUI::setFaultTimes(int faults) {
    if (faults >= 3) match->delayShowGameOver(false, false);
}

void GameUI::setComboMode(bool) {}
void GameUI::setCoinNum(int coins) { find<ui::Text>("coinNumText")->setString(std::to_string(coins)); }

Vec2 GameUI::getCoinPlace() const {
    const Node* counter = find<Node>("coinNumText");
    return counter->getParent()->convertToWorldSpace(counter->getPosition());
}
