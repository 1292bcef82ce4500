#include "NetSystem/friends/SnsDataSingleton.h"

#include <algorithm>
#include <utility>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "ui/base/Loading.h"

using namespace NetModelSpace;

SnsDataSingleton* SnsDataSingleton::getInstance() { return &ofSession<SnsDataSingleton>(); }

SnsDataSingleton::SnsDataSingleton()
    : listener(Events::In().listen(S2cOperationDetail::event, [this](void* news) {
          friendSystemEventOccurred(*static_cast<const S2cOperationDetail*>(news));
      })) {}

SnsDataSingleton::~SnsDataSingleton() { Events::In().remove(listener); }

// ---- Lists

void SnsDataSingleton::List::add(const NetGuestInfo& guest) {
    const bool isThere = std::any_of(guests.begin(), guests.end(),
                                     [&](const NetGuestInfo& each) { return each.guestId == guest.guestId; });
    if (!isThere) guests.push_back(guest);
}

void SnsDataSingleton::List::remove(int guestId) {
    std::erase_if(guests, [&](const NetGuestInfo& each) { return each.guestId == guestId; });
}

void SnsDataSingleton::List::update(const NetGuestInfo& guest) {
    for (NetGuestInfo& each : guests) {
        if (each.guestId == guest.guestId) each = guest;
    }
}

void SnsDataSingleton::request(List SnsDataSingleton::*list) {
    List& wanted = getInstance()->*list;
    if (std::exchange(wanted.isAsked, true)) return;
    C2sRequestFriends range;
    range.friendsType = wanted.type;
    range.iCount = wanted.most;
    const auto onReply = [list](bool succeeded, const S2cRequestFriends& reply) {
        List& asked = getInstance()->*list;
        asked.isAsked = succeeded;
        if (!succeeded) return;
        asked.guests = reply.netGuestInfos;
        asked.tell();
    };
    SocketSendMsgUtils_FriendSystem::sendMsg_requestFriends(wanted.name, range, onReply);
}

// Outside of the menu, all notifications are rejected: the server repeats them later.
void SnsDataSingleton::friendSystemEventOccurred(const S2cOperationDetail& news) {
    if (!shouldPopPVPInvite()) return rejectInvitation(news.inviteVs.guestId);
    switch (news.operationInfo.operationType) {
        case OperationInfo::NoSuchPlayer:  // the requester has deleted his account
        case OperationInfo::RequestWithdrawn:
        case OperationInfo::RejectFriendship: requests.remove(news.operationInfo.guestId); return requests.tell();
        case OperationInfo::FriendshipMade:
        case OperationInfo::FriendshipAccepted:
            ADSdk::getInstance()->sendAdjustEvent(Settings::In().friendEvent);
            requests.remove(news.netGuestInfo.guestId);
            friends.add(news.netGuestInfo);
            requests.tell();
            return friends.tell();
        case OperationInfo::FriendshipAsked: requests.add(news.netGuestInfo); return requests.tell();
        case OperationInfo::FriendDeleted:
        case OperationInfo::DeletedByFriend: friends.remove(news.netGuestInfo.guestId); return friends.tell();
        case OperationInfo::FriendChanged:
        case OperationInfo::FriendWentOffline: friends.update(news.netGuestInfo); return friends.tell();
        case OperationInfo::Invite:
            if (!showInvitation || !showInvitation(news.inviteVs)) rejectInvitation(news.inviteVs.guestId);
            return;
        default: return;
    }
}

// ---- Matches between friends

bool SnsDataSingleton::shouldPopPVPInvite() { return Loading::isMenuOpen(); }

void SnsDataSingleton::rejectInvitation(int guestId) {
    OperationInfo answer(OperationInfo::RejectInvitation, guestId);
    answer.inviteVs.guestId = guestId;
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("c2sInvitationRejectPKEvent", answer);
}

int SnsDataSingleton::getPkScore() const { return store().getDataForKey(key::pkScore); }
int SnsDataSingleton::getPkCount() const { return store().getDataForKey(key::pkCount); }

void SnsDataSingleton::addPkCount(int delta, std::function<void(bool)> done) {
    const int count = store().getNewestDataForKey(key::pkCount) + delta;
    if (count >= 0) return store().setDataForKey(key::pkCount, count, std::move(done));
    if (done) done(false);
}
