/*
 * Fills the profile node with the player's picture, name and trophy total, and hands taps to a
 * callback set from outside. For the flying trophies it gives the base class a target sprite, a
 * label, the real total and a timer. The name is drawn again whenever the event for a changed name
 * arrives.
 */
#include "economy/league/UserProfileNode.h"

#include "NetSystem/login/PlayerName.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Events.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<UserProfileNode> userProfileNode("UserProfileNode");

}  // namespace

void UserProfileNode::initAfterLoadFromCsb() {
    onTap("profileBtn", [this] { btnClicked(); });
    showPlayer();
    // Has to come before the next line, because it sets countText.
    flyObject_init();
    countText->setString(std::to_string(getRealCurrentCount()));
    Events::In().listen(
        "Event_UserNameChanged", [this](void*) { showPlayer(); }, this);
}

void UserProfileNode::showPlayer() {
    showOwnPicture(*find<ui::ImageView>("headIcon"));
    auto* const name = find<ui::Text>("nameText");
    // Undoes the shrinking for the previous name; otherwise a short name after a long one would
    // stay small.
    name->setScale(1);
    name->setString(getOwnName());
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(name, 0);
}

void UserProfileNode::btnClicked() {
    if (clickedCallback) clickedCallback();
}

// ---- Trophies that fly in

void UserProfileNode::flyObject_init() {
    targetNode = find<Node>("RankSprite");
    baseScale = targetNode->getScale();
    countText = find<ui::Text>("RankText");
}

int UserProfileNode::getRealCurrentCount() { return League2021Layer::getTotalCup(); }

void UserProfileNode::startScheduler() {
    // stopScheduler() cancels by this same key, so change both together.
    schedule([this](float seconds) { flyObject_updateRefreshText(seconds); }, "countUp");
}

void UserProfileNode::stopScheduler() { unschedule("countUp"); }
