/*
 * Shows the player's name, face and trophies on a button in the menu. Name and trophies are set on
 * loading, and the name again after its event. The rest serves trophies that fly in: it provides
 * the target, the text and the true total, and starts or stops the counting.
 */
#include "menu/counters/UserProfileNode.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "core/SoundControl.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Text.h"
#include "menu/counters/PlayerName.h"
#include "modes/league/League2021Layer.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<UserProfileNode> userProfileNode("UserProfileNode");

}  // namespace

void UserProfileNode::initAfterLoadFromCsb() {
    find<ui::Button>("profileBtn")->addClickEventListener([this](Node&) { btnClicked(); });
    showName();
    showFace();
    // Sets countText, which the next line uses.
    flyObject_init();
    countText->setString(std::to_string(getRealCurrentCount()));
    Events::In().listen(
        "Event_UserNameChanged", [this](void*) { showName(); }, this);
}

void UserProfileNode::showName() {
    auto* const name = find<ui::Text>("nameText");
    // Undoes an earlier shrinking, so that a short name after a long one gets its full size.
    name->setScale(1);
    name->setString(getOwnName());
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(name, 0);
}

void UserProfileNode::showFace() {
    constexpr float frame = 6;
    auto* const face = find<ui::ImageView>("headIcon");
    const Size room = face->getParent()->getContentSize();
    const std::string file = getOwnFaceFile();
    if (!file.empty()) {
        face->setPicture(file);
        // An account's face leaves 6 units free in each direction, so a parent of 80 by 80 gives a
        // face of 74 by 74. The default pictures below fill the whole parent.
        return face->setContentSize({room.width - frame, room.height - frame});
    }
    const bool male = NetDataCenter::getInstance()->getUserInfo().Sex == 1;
    face->setPicture(male ? "ShareRes/res/headIconMale.png" : "ShareRes/res/headIconFemale.png");
    face->setContentSize(room);
    // The female picture is shown mirrored.
    face->setScaleX(male ? 1 : -1);
}

void UserProfileNode::btnClicked() {
    // Without a callback the tap does nothing and makes no sound either.
    if (!clickedCallback) return;
    SoundControl::sharedCenter()->myPlayEffect("button");
    clickedCallback();
}

// ---- Trophies that fly in

void UserProfileNode::flyObject_init() {
    targetNode = find<Node>("RankSprite");
    // Remembers the scale from the layout, before any animation can change it.
    baseScale = targetNode->getScale();
    countText = find<ui::Text>("RankText");
}

int UserProfileNode::getRealCurrentCount() { return League2021Layer::getTotalCup(); }

void UserProfileNode::startScheduler() {
    // Runs under a key, by which stopScheduler ends just this task.
    schedule([this](float seconds) { flyObject_updateRefreshText(seconds); }, "countUp");
}

void UserProfileNode::stopScheduler() { unschedule("countUp"); }
