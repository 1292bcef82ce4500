/*
 * Shows a friend's name, picture and results, and asks the server to end the friendship on a tap.
 * The tap alone doesn't close the page: it stays open until the server reports FriendDeleted.
 */
#include "social/SnsDetailLayer.h"

#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "social/SnsGuestList.h"

using namespace NetModelSpace;

bool SnsDetailLayer::init(const NetGuestInfo& guest) {
    if (!BaseLayer::init()) return false;
    initRootNode("sns/snsdetail.csb", true);
    SnsGuestList::showGuest(*rootNode, guest, 417, 60);
    const auto show = [this](const char* name, int textId, const std::string& value) {
        find<ui::Text>(name)->setString(getStringWithId(textId) + " : " + value);
    };
    show("TextMathTitle", text::matches, std::to_string(guest.totalGameV3X));
    // The value is shown as a percentage as it stands: 55 gives "55%", with no division by the
    // number of matches.
    show("TextWinTitle", text::winRate, std::to_string(guest.winGameV3X) + "%");

    // Only the id is copied into the callback, as `guest` is a reference that may be gone when the
    // button is tapped.
    onTap("ButtonDel", [id = guest.guestId] {
        SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("snsDelfriendEvent",
                                                                  OperationInfo(OperationInfo::DeleteFriend, id));
    });
    const auto closeWhenDeleted = [this](void* detail) {
        const OperationInfo& operation = static_cast<S2cOperationDetail*>(detail)->operationInfo;
        if (operation.operationType == OperationInfo::FriendDeleted) leave();
    };
    Events::In().listen(S2cOperationDetail::event, closeWhenDeleted, this);
    return true;
}
