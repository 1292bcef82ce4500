/*
 * Sends a friend request to the player whose id is typed in. A tap on the button first compares
 * the id with the player's own and with the friends and requests held by SnsDataSingleton, and the
 * request goes out only if none of them matches. The server's verdict comes later as an
 * S2cOperationDetail event, and a refusal replaces the tip shown until then.
 */
#include "social/SnsAddLayer.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"

using namespace NetModelSpace;

namespace {

bool contains(const SnsDataSingleton::Guests& guests, int id) {
    return std::ranges::find(guests, id, &NetGuestInfo::guestId) != guests.end();
}

// Text id of the reason why the request can't succeed, as far as the game knows it; 0 for none.
int getRefusalReason(int id) {
    const SnsDataSingleton& sns = *SnsDataSingleton::getInstance();
    // The first match decides which reason is shown: the player's own id, then friends, then
    // requests.
    if (id == NetDataCenter::getInstance()->getUserId()) return text::thatIsYou;
    if (contains(sns.getFriends(), id)) return text::alreadyYourFriend;
    return contains(sns.getRequests(), id) ? text::hasAskedYou : 0;
}

}  // namespace

bool SnsAddLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("sns/snsadd.csb", true);
    bindUI();
    Events::In().listen(
        S2cOperationDetail::event, [this](void* detail) { onOperation(*static_cast<S2cOperationDetail*>(detail)); },
        this);
    return true;
}

void SnsAddLayer::bindUI() {
    find<ui::Text>("TextTip")->setVisible(false);
    onTap("ButtonAdd", [this] { AddBtnCallBack(); });
    auto* const field = find<ui::TextField>("TextFieldId");
    field->setPlaceHolder(getStringWithId(text::enterPlayerId));
    field->addEventListener([field](Node&, int) {
        const std::string& text = field->getString();
        // Keeps only the digits before the first other character: "12a4" becomes "12", and "a12"
        // becomes empty. If there are only digits, find_first_not_of() gives npos, and substr()
        // keeps the whole text.
        field->setString(text.substr(0, text.find_first_not_of("0123456789")));
    });
}

void SnsAddLayer::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    find<ui::TextField>("TextFieldId")->open();
}

void SnsAddLayer::AddBtnCallBack() {
    auto* const field = find<ui::TextField>("TextFieldId");
    field->close();
    // With nothing typed, no request is sent, and the tip of an earlier attempt disappears.
    if (field->getString().empty()) return find<Node>("TextTip")->setVisible(false);
    const int id = int(stringToLL(field->getString()));
    if (const int reason = getRefusalReason(id)) return SetErrMsg(reason);
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("testEvent",
                                                              OperationInfo(OperationInfo::RequestFriendship, id));
    // Shown without waiting for the server. If it refuses, onOperation() overwrites this tip.
    SetErrMsg(text::requestSent);
}

void SnsAddLayer::SetErrMsg(int textId) {
    auto* const tip = find<ui::Text>("TextTip");
    setTextWithLanguage(tip, textId);
    // Green for the sent request, red for the reasons against it.
    tip->setTextColor(textId == text::requestSent ? Color3B{31, 138, 77} : Color3B{181, 44, 58});
    tip->setVisible(true);
}

void SnsAddLayer::onOperation(const S2cOperationDetail& detail) {
    switch (detail.operationInfo.operationType) {
        case OperationInfo::ListIsFull: return SetErrMsg(text::friendListFull);
        case OperationInfo::NoSuchPlayer: return SetErrMsg(text::noSuchPlayer);
        case OperationInfo::RequestToSelf: return SetErrMsg(text::thatIsYou);
        case OperationInfo::AlreadyFriends: return SetErrMsg(text::alreadyFriends);
        case OperationInfo::RequestAlreadyReceived: return SetErrMsg(text::hasAskedYou);
        // The event also reports other operations, such as the FriendDeleted that SnsDetailLayer
        // waits for. These must leave the tip as it is.
        default: return;
    }
}
