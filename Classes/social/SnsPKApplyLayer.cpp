/*
 * Shows a friend's challenge and takes the player's answer to the server. SnsDataSingleton opens
 * it through the hook showInvitation. After accept(), the steps follow the callbacks of
 * VSCmdCenter: onLoginIn() joins the friend's room, and onJoinOrCreateRoom() closes the pop-up.
 * Both other buttons decline. If the inviter cancels or goes offline in the meantime,
 * onOperation() closes the pop-up and says why.
 */
#include "social/SnsPKApplyLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "match/hud/VersusLayer.h"
#include "social/SnsPKStartLayer.h"
#include "ui/base/CommonUtils.h"
#include "ui/dialogs/SnsTipLayer.h"

using namespace NetModelSpace;

namespace {

// False while another invitation is open, the player is inviting a friend, or a match is about to start.
bool showInvitation(const InviteVs& invitation) {
    // These checks come before anything is opened or closed, so a refused invitation leaves the
    // screen as it was. The result tells the caller whether it was shown.
    if (SnsPKApplyLayer::Inst || SnsPKStartLayer::isInviting() || VersusLayer::Inst) return false;
    Events::In().dispatch("CLOSE_SnsTipLayer");
    openPopUp(SnsPKApplyLayer::create(invitation));
    Input::In().ignoreTaps();  // its buttons may open under the player's finger
    return true;
}

const AtStart invitations([] { SnsDataSingleton::showInvitation = showInvitation; });

}  // namespace

bool SnsPKApplyLayer::init(const InviteVs& newInvitation) {
    if (!BaseLayer::init()) return false;
    // From here on, showInvitation() turns down further invitations. The pointer is weak, so it
    // doesn't keep the pop-up alive.
    Inst = this;
    invitation = newInvitation;
    initRootNode("sns/snspkapply.csb", true);
    bindUI();
    Events::In().listen(
        S2cOperationDetail::event, [this](void* detail) { onOperation(*static_cast<S2cOperationDetail*>(detail)); },
        this);
    return true;
}

void SnsPKApplyLayer::bindUI() {
    const cfg::CommConfig& common = cfg::Tables::In().common();
    // Decides both the text and the reward, so that they match. Any value other than OneSet counts
    // as three games.
    const bool isShort = invitation.gameSet == InviteVs::OneSet;
    CommonUtils::showInOneLine(*find<ui::Text>("TextTitle"),
                               getStringWithId(text::challenge) + "-" + invitation.username, 400);
    setTextWithLanguage(find<ui::Text>("Text1Win"), isShort ? text::oneGame : text::threeGames);
    find<ui::Text>("reward1")->setString("X" +
                                         std::to_string(isShort ? common.pkScoreOneGame : common.pkScoreThreeGames));
    onTap("ButtonStart", [this] { accept(); });
    for (const char* name : {"ButtonReject", "ButtonClose"}) {
        onTap(name, [this] { closeBtnCallBack(); });
    }
}

void SnsPKApplyLayer::answer(OperationInfo::EN_OPERATION_TYPE type, const char* name) const {
    OperationInfo operation(type, invitation.guestId);
    // The friend's id goes into the message twice, in the operation and in its inviteVs.
    operation.inviteVs.guestId = invitation.guestId;
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation(name, operation);
}

void SnsPKApplyLayer::accept() {
    // The answer may be sent only once by these buttons, and the login takes a while. ButtonClose
    // stays visible.
    for (const char* name : {"ButtonStart", "ButtonReject"}) find<Node>(name)->setVisible(false);
    answer(OperationInfo::AcceptInvitation, "c2sInvitationAgreePKEvent");
    // The listener is set before the login starts, as its result arrives in onLoginIn().
    VSCmdCenter::getInstance()->setListener(this);
    VSCmdCenter::getInstance()->loginAndInit();
}

void SnsPKApplyLayer::closeBtnCallBack() {
    answer(OperationInfo::RejectInvitation, "c2sInvitationRejectPKEvent");
    leave();
}

void SnsPKApplyLayer::onLoginIn(bool success) {
    if (!success) return leave();
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().friendMatchEvent);
    // The room can be joined only after the login, so its number has been kept in `invitation`
    // since init().
    VSCmdCenter::getInstance()->joinRoomWithRoomID(invitation.roomId);
}

// From here on, the match server starts the match.
void SnsPKApplyLayer::onJoinOrCreateRoom(int, int64_t) { leave(); }

void SnsPKApplyLayer::onOperation(const S2cOperationDetail& detail) {
    const int inviter = invitation.guestId;
    const auto type = detail.operationInfo.operationType;
    // The inviter's id may be in either of two places, and one match is enough. Cancellations by
    // other friends are ignored.
    const bool isCancelled = type == OperationInfo::CancelInvitation &&
                             (detail.inviteVs.guestId == inviter || detail.operationInfo.guestId == inviter);
    // Here the id is in netGuestInfo instead. The event arrives for other friends too, whose
    // leaving doesn't matter for this invitation.
    const bool isInviterOffline = type == OperationInfo::FriendWentOffline && detail.netGuestInfo.guestId == inviter;
    if (!isCancelled && !isInviterOffline) return;
    leave();
    openPopUp(SnsTipLayer::create())->SetTipStr(isCancelled ? text::challengeCalledOff : text::otherHasLeft);
}
