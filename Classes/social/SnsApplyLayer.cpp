/*
 * Lists the open friend requests and sends the player's answers. An answered request is hidden at
 * once by putting its id into `answered`, and comes back if the server reports a full friend list.
 * ResetListItem() builds the list from the requests in SnsDataSingleton without those ids, so it
 * has to run after each change to either of them.
 */
#include "social/SnsApplyLayer.h"

#include <algorithm>

#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "core/texts_generated.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "engine/ui/Button.h"
#include "ui/dialogs/SnsTipLayer.h"

using NetModelSpace::NetGuestInfo, NetModelSpace::OperationInfo, NetModelSpace::S2cOperationDetail;

bool SnsApplyLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("sns/snsapply.csb", true);
    const auto bind = [this](ui::Widget& row) {
        const auto bindAnswer = [&](const char* button, OperationInfo::EN_OPERATION_TYPE type, const char* name) {
            // The guest is looked up at the time of the tap, as the row may show another one by
            // then. `type` and `name` are copied, because the parameters of bindAnswer() no longer
            // exist at that time.
            onTap(&row, button, [this, &row, type, name] { answer(requests.getGuest(row).guestId, type, name); });
        };
        bindAnswer("ButtonAgree", OperationInfo::AcceptFriendship, "snsAgreefriendEvent");
        bindAnswer("ButtonReject", OperationInfo::RejectFriendship, "snsRejectfriendEvent");
    };
    requests.attachTo(find<ui::ListView>("ListView_1"), {"sns/snsapplyitem.csb", {686, 82}, 311, 54}, bind);
    ResetListItem();
    Events::In().listen(
        SnsDataSingleton::requestsEvent, [this](void*) { ResetListItem(); }, this);
    Events::In().listen(
        S2cOperationDetail::event, [this](void* detail) { onOperation(*static_cast<S2cOperationDetail*>(detail)); },
        this);
    // Asked for last, when the listeners are in place. Until the answer comes, the list shows the
    // requests already known.
    SnsDataSingleton::reqApplyFriendData();
    return true;
}

void SnsApplyLayer::ResetListItem() {
    SnsDataSingleton::Guests open = SnsDataSingleton::getInstance()->getRequests();
    // Ids that the server no longer lists are forgotten first, so that a later request by the same
    // player isn't hidden. With requests 7 and 9 and `answered` 5 and 7, `answered` shrinks to 7,
    // and only 9 is shown.
    std::erase_if(answered, [&](int id) { return !std::ranges::count(open, id, &NetGuestInfo::guestId); });
    std::erase_if(open, [this](const auto& guest) { return std::ranges::count(answered, guest.guestId); });
    find<Node>("Nobody")->setVisible(open.empty());
    requests.show(std::move(open));
}

void SnsApplyLayer::answer(int guestId, OperationInfo::EN_OPERATION_TYPE type, const char* name) {
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation(name, OperationInfo(type, guestId));
    answered.push_back(guestId);
    ResetListItem();
    // The next request has moved up under the finger. A short delay, as players answer several in a row.
    Input::In().ignoreSecondTap(0.6f);
}

// The request stays until both players have room for another friend.
void SnsApplyLayer::onOperation(const S2cOperationDetail& detail) {
    if (detail.operationInfo.operationType != OperationInfo::ListIsFull) return;
    // Without its id in `answered`, the request shows up again, and the player can answer it
    // later.
    std::erase(answered, detail.operationInfo.guestId);
    ResetListItem();
    openPopUp(SnsTipLayer::create())->SetTipStr(text::friendListFull);
}
