/*
 * Builds the dressed figure on the first load, then switches it between two states: walking in a
 * direction, and standing. A walk loops until stand is called, so the two belong together around
 * each transition. Clothes are put on at the start and again on every event that asks for it.
 */
#include "menu/PlayerSpineNode.h"

#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "engine/loop/Events.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<PlayerSpineNode> playerSpineNode("PlayerSpineNode");

}  // namespace

void PlayerSpineNode::initAfterLoadFromCsb() {
    if (figure) return;  // the node has entered the scene again
    if (SystemOpenConditionMgr::isOpenedByGameCnt_EquipSystem()) {
        // No button sound: the figure's steps are heard instead.
        find<ui::Widget>("Button")->addClickEventListener([this](Node&) { btnClicked(); });
    }
    initPlayerAnimation();
}

void PlayerSpineNode::initPlayerAnimation() {
    // Being set also marks the setup as done, for the check in initAfterLoadFromCsb.
    figure = PlayerAnimate::create();
    find<Node>("playerNode")->addChild(figure);
    figure->addShadow();
    const auto updateClothes = [this](void*) { EquipDataManager::wearSelf(figure->getSkeleton()); };
    Global::In().playerCharacter->initSelfData();  // the last match may have changed the clothes
    updateClothes(nullptr);
    Events::In().listen("Event_refreshPlayerDress", updateClothes, this);
    stand();
}

void PlayerSpineNode::btnClicked() {
    // Looked up at the tap, so the callback may be set after loading or not at all.
    if (clickedCallback) clickedCallback();
}

void PlayerSpineNode::walk(float direction) {
    playSfx_characterMove();
    // Keeps the bored state off during the walk; stand turns it on again.
    figure->disableBoredState();
    // With -1 the figure is mirrored and faces the way back. stand resets it to 1.
    figure->setScaleX(direction);
    figure->displayAnimation(GameAnimationType::RunForward, true);
}

void PlayerSpineNode::stand() {
    figure->setScaleX(1);
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    figure->enableBoredState();
}

void PlayerSpineNode::playSfx_characterMove() {
    const auto step = [] { SoundControl::sharedCenter()->myPlayEffect("footstepL"); };
    step();
    // The second footstep, 0.4 seconds after the first. It captures nothing of this node.
    after(0.4f, step);
}
