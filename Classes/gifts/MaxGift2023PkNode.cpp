/*
 * Fills the page of a skin event and starts its matches. The level, read from
 * ActivityConfigDataSingleton, drives everything here: the progress bar, the passed marks, which
 * rewards can be taken and which opponent comes next. SetConfig() may be called repeatedly to
 * switch events, and taking a reward redraws the page from the stored state. setNode() has to come
 * before it.
 */
#include "gifts/MaxGift2023PkNode.h"

#include <algorithm>

#include "economy/equip/DressUp.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/LoadingBar.h"
#include "match/GameModes.h"
#include "match/Opponents.h"
#include "match/hud/GameModeAni.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int matches = 3;

ActivityConfigDataSingleton& state() { return *ActivityConfigDataSingleton::getInstance(); }
bool isOwned(int skinId) {
    const Equip_abstract* const skin = ResourceItemDataFactory::getEquipModel(skinId);
    return skin && skin->isOwned();
}

void show(Node* item, const char* name, bool shown) { BaseNode::find<Node>(item, name)->setVisible(shown); }

}  // namespace

void MaxGift2023PkNode::SetConfig(const SkinEvent& newEvent) {
    event = newEvent;
    // Published before setSkin(), because applyOutfit() there receives just the role and not the
    // event.
    Global::In().skinEvent = event;
    updateLevel();
    setSkin();
}

// ---- Matches and their rewards

void MaxGift2023PkNode::updateLevel() {
    const int level = state().getGiftSkinActivityLevel(event);
    show(page, "BtnPk", level < matches);
    // The bar spans the gaps between the three marks: level 1 gives 0 percent, level 2 gives 50
    // and level 3 gives 100. Level 0 is raised to 1, so it doesn't go below the start.
    BaseNode::find<ui::LoadingBar>(page, "LoadingBar_1")
        ->setPercent(100 * float(std::clamp(level, 1, matches) - 1) / (matches - 1));
    for (int slot = 0; slot < matches; ++slot) {
        // Slots count from 0 and node names from 1: at level 2, lv1pass and lv2pass are visible
        // and lv3pass is not.
        show(page, ("lv" + std::to_string(slot + 1) + "pass").c_str(), level > slot);
        updateItem(slot, level);
    }
}

void MaxGift2023PkNode::updateItem(int slot, int level) {
    if (size_t(slot) >= event.rewards.size()) return;
    Node* const item = BaseNode::find<Node>(page, "item" + std::to_string(slot + 1));
    const bool isTaken = state().getGiftSkinActivityReceiveStatue(event, size_t(slot));
    // Winning all matches isn't enough for the last reward if the event demands its skin: at level
    // 3 without the skin, the slot counts as not reached and stays locked. A skin id without a
    // model counts as not owned.
    const bool isLast = slot == matches - 1, lacksSkin = isLast && event.lastNeedsSkin && !isOwned(event.skinId);
    const bool isReached = level > slot && !lacksSkin, canReceive = isReached && !isTaken;
    const SkinEvent::Reward& reward = event.rewards[size_t(slot)];
    ItemIcon2023Help::setIcon(reward.rid, *BaseNode::find<Sprite>(item, "icon"));
    show(item, "receive", isTaken);
    show(item, "BoxR", canReceive);
    show(item, "Dot", canReceive);
    BaseNode::play(BaseNode::find<Node>(item, "Dot"), "Ready_Loop", true);
    auto* const button = BaseNode::find<ui::Button>(item, "btn");
    // receive() makes no check of its own, so this is what limits it to rewards that are reached
    // and not yet taken.
    button->setEnabled(canReceive);
    BaseNode::onTap(*button, [this, slot] { receive(slot); });

    // The first two slots show a count and are finished here; the lock and the explanation below
    // belong to the last one.
    if (!isLast) return BaseNode::find<ui::Text>(item, "cnt")->setString("X" + std::to_string(reward.count));
    show(item, "Lock", !isReached);
    show(item, "InfoSprite", !isReached);
    show(item, "Info", !isReached);
    show(item, "tipNode", false);
    BaseNode::onTap(item, "Info",
                    [item] { show(item, "tipNode", !BaseNode::find<Node>(item, "tipNode")->isVisible()); });
}

void MaxGift2023PkNode::receive(int slot) {
    // Recorded first, so that the redraw finds the reward taken and disables its button.
    state().setGiftSkinActivityReceive(event, size_t(slot));
    updateLevel();
}

void MaxGift2023PkNode::startMatch() const {
    const int level = state().getGiftSkinActivityLevel(event);
    // The level is also the index of the next opponent: level 0 plays opponents[0]. Past the end
    // of the list there is no match to start.
    if (size_t(level) >= event.opponents.size()) return;
    const GiftSkinActivityConfig::Opponent& opponent = event.opponents[size_t(level)];
    const Equip_abstract* suit = ResourceItemDataFactory::getEquipModel(opponent.skin);
    // The suit with index 0 stands in for an unknown skin, since the opponent takes both name and
    // clothes from it.
    if (!suit) suit = EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, 0);
    setNextOpponent(
        {.nick = suit->getDisplayName(), .rank = opponent.rank, .index = opponent.aiid, .suit = suit->index});
    // Opponent and mode are set before the match animation is created.
    Global::In().gameMode = GameMode::SkinTrial;
    openPopUp(GameModeAni::create());
}

// ---- The figure

// The player's figure, in the clothes of the event's match.
void MaxGift2023PkNode::setSkin() {
    if (const Equip_abstract* skin = ResourceItemDataFactory::getEquipModel(event.skinId)) {
        CommonUtils::localizeText(BaseNode::find<ui::Text>(page, "skinName"), skin->getDisplayName(), 0);
    }
    // A copy, so the event's outfit goes on the figure here and not into the player's own role.
    S2CRoles role = Global::In().playerCharacter->role;
    getGameMode(GameMode::SkinTrial).applyOutfit(role);
    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->setScale(0.75f);
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    DressUp::setRole(figure->getSkeleton(), role);
    Node* const parent = BaseNode::find<Node>(page, "Node_Player");
    // Switching events comes through here again; without this the figures would pile up.
    parent->removeAllChildren();
    parent->addChild(figure);
}
