/*
 * Invites a friend to a match and waits for him. start() logs in to the match server, onLoginIn()
 * creates a room, and onJoinOrCreateRoom() sends the invitation with the room's number and starts
 * the countdown. From then until closing, `inviting` points to this layer, which prevents a second
 * room or invitation after a reconnect. A rejection and the end of the countdown both click
 * ButtonClose, so that they take the same way out as the player.
 */
#include "social/SnsPKStartLayer.h"

#include "NetSystem/login/PlayerName.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "core/SoundControl.h"
#include "core/tables/Tables.h"
#include "core/texts_generated.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/SnsTipLayer.h"

using namespace NetModelSpace;

namespace {

// The order matters: boxes[0] stands for the single game, and the choice is read from that box
// alone.
constexpr const char* boxes[] = {"CheckBox_1win", "CheckBox_2win"};

VSCmdCenter& center() { return *VSCmdCenter::getInstance(); }

}  // namespace

bool SnsPKStartLayer::init(int newFriendId) {
    if (!BaseLayer::init()) return false;
    friendId = newFriendId;
    initRootNode("sns/snspkstart.csb", true);
    bindUI();
    const auto closeWhenRejected = [this](void* detail) {
        const OperationInfo& operation = static_cast<S2cOperationDetail*>(detail)->operationInfo;
        if (operation.operationType != OperationInfo::RejectInvitation) return;
        // Goes through closeBtnCallBack(), which leaves the room and ends `inviting`, before the
        // tip opens.
        find<ui::Button>("ButtonClose")->click();
        openPopUp(SnsTipLayer::create())->SetTipStr(text::challengeDeclined);
    };
    Events::In().listen(S2cOperationDetail::event, closeWhenRejected, this);
    return true;
}

void SnsPKStartLayer::bindUI() {
    const cfg::CommConfig& common = cfg::Tables::In().common();
    find<ui::Text>("reward1")->setString("X" + std::to_string(common.pkScoreOneGame));
    find<ui::Text>("reward2")->setString("X" + std::to_string(common.pkScoreThreeGames));
    for (const char* name : boxes) {
        auto* const box = find<ui::CheckBox>(name);
        box->addEventListener([this, box](Node&, int) { choose(*box); });
    }
    onTap("ButtonStart", [this] { start(); });
    onTap("ButtonClose", [this] { closeBtnCallBack(); });
}

// Radio buttons: one of the two is always selected.
void SnsPKStartLayer::choose(ui::CheckBox& chosen) {
    SoundControl::sharedCenter()->myPlayEffect("button");
    for (const char* name : boxes) {
        auto* const box = find<ui::CheckBox>(name);
        // Both boxes are set, including the tapped one, so a second tap on the same box can't
        // deselect it.
        box->setSelected(box == &chosen);
        box->setPictures(box == &chosen ? "sns/Selected-.png" : "sns/Unselected-.png");
    }
}

// ---- The invitation

void SnsPKStartLayer::start() {
    // The choice is read twice later, for the room and for the invitation. A change in between
    // would make the two disagree.
    for (const char* name : boxes) find<ui::CheckBox>(name)->setTouchEnabled(false);
    find<Node>("ButtonStart")->setVisible(false);
    find<Node>("TextTime")->setVisible(true);
    center().setListener(this);
    center().loginAndInit();
}

void SnsPKStartLayer::onLoginIn(bool success) {
    if (!success) return leave();
    if (inviting) return;  // after a reconnect, the room still exists
    center().createRoom(0, find<ui::CheckBox>(boxes[0])->isSelected() ? 1 : 3, true);
}

void SnsPKStartLayer::onJoinOrCreateRoom(int, int64_t deskNo) {
    // Without a room number there is nothing to invite to. If `inviting` is set, the invitation is
    // already out and the countdown runs.
    if (deskNo == 0 || inviting) return;
    inviting = this;
    OperationInfo invitation(OperationInfo::Invite, friendId);
    const bool isShort = find<ui::CheckBox>(boxes[0])->isSelected();
    invitation.inviteVs.gameSet = isShort ? InviteVs::OneSet : InviteVs::BestOfThree;
    invitation.inviteVs.guestId = friendId;
    invitation.inviteVs.roomId = deskNo;
    invitation.inviteVs.username = getOwnName();
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("c2sInvitationPKEvent", invitation);
    // Ticks once per second: the first tick shows "29 S", and the thirtieth ends the wait.
    schedule([this](float) { countDownTimer(); }, "countDownTimer", 1);
}

// The friend has joined, and the match is about to start.
bool SnsPKStartLayer::isMatchStarting() {
    // Two roles are the player and the friend. They count only while an invitation is pending.
    return center().isInGame || (inviting && center().getRoom().roles.size() == 2);
}

void SnsPKStartLayer::countDownTimer() {
    // The countdown pauses rather than ends: if the friend leaves the room again before the match,
    // it goes on from the same second.
    if (isMatchStarting()) return;
    if (--secondsLeft == 0) return find<ui::Button>("ButtonClose")->click();
    find<ui::Text>("TextTime")->setString(std::to_string(secondsLeft) + " S");
}

void SnsPKStartLayer::closeBtnCallBack() {
    // Once the match is starting, the room must be kept, and only the pop-up closes. The check has
    // to come before `inviting` is cleared, because isMatchStarting() reads it.
    if (!isMatchStarting()) c2sCacheInvitation();
    inviting = nullptr;
    leave();
}

void SnsPKStartLayer::c2sCacheInvitation() {
    center().leaveRoom();
    OperationInfo cancel(OperationInfo::CancelInvitation, friendId);
    cancel.inviteVs.guestId = friendId;
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("c2sInvitationCancelPKEvent", cancel);
}
