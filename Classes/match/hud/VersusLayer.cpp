/*
 * Sets up the versus screen and holds the steps that bring it to life. init shows the ground and
 * the player's own card; the opponent's card, the property bars and the running figures are
 * separate protected steps, so they can follow once an opponent is known. All of them read the
 * characters from Global when called. addFigure and runIn return the figure without storing it, so
 * the caller must fill player and opponent before playTaunt.
 */
#include "match/hud/VersusLayer.h"

#include <algorithm>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "economy/equip/DressUp.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"
#include "match/GameModes.h"
#include "match/PlayGroundMgr.h"
#include "progress/cup2022/CupFlags.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/Loading.h"

namespace {

using Animation = GameAnimationType;

constexpr Vec2 flagsPlace = {-25, 100};
constexpr float runDistance = 300, runTime = 1, runSpeed = 0.8f;

}  // namespace

bool VersusLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("GameUI/Versus.csb", true);
    timeline->gotoFrameAndPause(0);

    const GameModeRow& mode = getGameMode(Global::In().gameMode);
    Node* const ground = find<Node>("backgroundSp");
    ground->setPicture(PlayGroundMgr::getPrepareAndSummaryPlayGroundFileName());
    ground->setPositionY(mode.backgroundY);
    // Must come before showOwnCard, which fills texts that this empties.
    clearCards();
    showOwnCard();
    ADSdk::getInstance()->setMultiTouchEnable(true);
    Inst = this;
    return true;
}

// ---- The cards

void VersusLayer::clearCards() {
    for (const char* card : {"CharacterPanel_1", "CharacterPanel_2"}) {
        for (const char* text : {"playerNameTxt", "topRankingText", "propNum1", "propNum2", "propNum3"}) {
            // Both cards use the same node names, so each search starts at its own card.
            find<ui::Text>(find<Node>(card), text)->setString("");
        }
    }
    // No countdown here: the emblem shows its letters from the start.
    find<ui::Text>("countText")->setString(find<ui::Text>("VS")->getString());
}

void VersusLayer::showName(Side side, const std::string& name) {
    auto* const text = find<ui::Text>(find<Node>("CharacterPanel_" + std::to_string(side)), "playerNameTxt");
    text->setString(name);
    // Undoes the shrinking for an earlier, longer name before the new one is fitted.
    text->setScale(1);
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(text, 2.5f);
}

void VersusLayer::showOwnCard() {
    updatePlayerOutfit();
    // Requires playerCharacter to be set before the screen is created; the opponent may still be
    // null.
    const CharacterData& self = *Global::In().playerCharacter;
    find<ui::Text>(find<Node>("CharacterPanel_1"), "topRankingText")->setString(std::to_string(self.role.ranking));
    showName(Left, getOwnName());
    addCupFlags(*find<Node>("idname_1"), self.role.cup2022Items, flagsPlace);
}

void VersusLayer::showOpponent() {
    const CharacterData* other = Global::In().opponentCharacter;
    // Without an opponent the right card stays empty, and a later call can fill it.
    if (!other) return;
    showName(Right, other->role.nick);
    find<ui::Text>(find<Node>("CharacterPanel_2"), "topRankingText")->setString(std::to_string(other->role.ranking));
    addCupFlags(*find<Node>("idname_2"), other->role.cup2022Items, flagsPlace);
}

void VersusLayer::showStrength(Side side) {
    CharacterData* const record = side == Left ? Global::In().playerCharacter : Global::In().opponentCharacter;
    if (!record) return;
    Node* const card = find<Node>("CharacterPanel_" + std::to_string(side));
    for (const auto property : {PROPERTY_HIT, PROPERTY_ENDURANCE, PROPERTY_SPEED}) {
        const int value = record->attributes[property];
        find<ui::Text>(card, "propNum" + std::to_string(property))->setString(std::to_string(value));
        Node* const bar = find<Node>(card, "propBar" + std::to_string(property));
        // The bar starts with a base of 20: a value of 30 gives (30 + 20) / 100 = half length, and
        // from 80 on the bar is full. The duration grows with the value as well, so 30 takes 0.6 s
        // and 80 takes 1.6 s.
        const float length = std::min(float(value + 20) / 100, 1.0f);
        bar->runAction(act::easeBounceOut(act::scaleTo(float(value) / 50, length, bar->getScaleY())));
    }
}

// ---- The figures

RefPtr<PlayerAnimate> VersusLayer::addFigure(Side side) {
    const CharacterData* record = side == Left ? Global::In().playerCharacter : Global::In().opponentCharacter;
    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->addShadow();
    // Without a record the figure still appears, but no role is applied to it.
    if (record) DressUp::setRole(figure->getSkeleton(), record->role);
    // The right figure is mirrored, so that the two face each other.
    figure->setScaleX(side == Left ? 1 : -1);
    find<Node>("player_" + std::to_string(side))->addChild(figure);
    return figure;
}

RefPtr<PlayerAnimate> VersusLayer::runIn(Side side, std::function<void()> arrived) {
    const RefPtr<PlayerAnimate> figure = addFigure(side);
    // Positions are relative to the side's player node: the figure starts 300 units outside and
    // runs to the node's origin.
    figure->setPosition({side == Left ? -runDistance : runDistance, 0});
    figure->displayAnimation(Animation::RunForward, true);
    figure->setAniSpeed(runSpeed);
    // The action passes in its own node, so the lambda needn't capture the figure. Speed and
    // standing animation are set before `arrived` runs, so a callback that starts another
    // animation isn't overridden.
    figure->runAction(act::sequence({act::moveTo(runTime, {}), act::callWithNode([](Node& node) {
                                         auto& runner = static_cast<PlayerAnimate&>(node);
                                         runner.setAniSpeed(1);
                                         runner.displayAnimation(Animation::MenuStand, true);
                                     }),
                                     act::call(std::move(arrived))}));
    return figure;
}

void VersusLayer::playTaunt() {
    // Both figures must exist here; neither pointer is checked.
    for (PlayerAnimate* figure : {player.get(), opponent.get()}) figure->displayAnimation(Animation::Taunt, false);
}

// ---- Start

void VersusLayer::startGame() {
    const GameMode mode = Global::In().gameMode;
    const bool isOnline = mode == GameMode::OnlineLeague || mode == GameMode::OnlineRoom;
    Loading::go(isOnline ? Loading::OnlineMatch : Loading::Match);
}
