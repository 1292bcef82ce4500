/*
 * Shared behaviour of the gift pop-ups: opening with sound and animation, closing with a callback,
 * and building a dressed figure of the player.
 */
#include "gifts/GiftPopUp.h"

#include <utility>

#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "simulation/avatar/PlayerAnimate.h"

bool GiftPopUp::init(const std::string& file, const std::string& animation) {
    if (!BaseLayer::init()) return false;
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    initRootNode(file, true);
    play(animation);
    onTap("CloseBtn", [this] { close(); });
    return true;
}

void GiftPopUp::close() {
    // leave() may drop the last other reference to this object; holding one here keeps
    // closeCallback readable on the line after it.
    const RefPtr<GiftPopUp> kept = this;
    leave();
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
}

void GiftPopUp::addFigure(Node& parent, float scale, const Equip_abstract* item) {
    const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
    figure->setScale(scale);
    figure->displayAnimation(GameAnimationType::MenuStand, true);
    item ? EquipDataManager::tryEquip(figure->getSkeleton(), item) : EquipDataManager::wearSelf(figure->getSkeleton());
    parent.addChild(figure);
}
