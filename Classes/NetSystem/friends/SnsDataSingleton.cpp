/*
 * Keeps two lists of guests, friends and incoming requests, in step with the server. Each list is
 * fetched once on demand by request(); after that, pushed operations change it in place through
 * friendSystemEventOccurred(). A change is followed by the list's own event, so a screen that
 * reads the list in its listener sees the new content. Match score and count are not held here but
 * read from and written to the store.
 */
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

// The listener captures `this`, so the destructor has to remove it, or a later push would call
// into a destroyed object. The cast relies on this event being dispatched with an
// S2cOperationDetail.
SnsDataSingleton::SnsDataSingleton()
    : listener(Events::In().listen(S2cOperationDetail::event, [this](void* update) {
          friendSystemEventOccurred(*static_cast<const S2cOperationDetail*>(update));
      })) {}

SnsDataSingleton::~SnsDataSingleton() { Events::In().remove(listener); }

// ---- Lists

void SnsDataSingleton::List::add(const NetGuestInfo& guest) {
    // A guest can be pushed that the fetched list already holds. The entry that is there stays as
    // it is; only update() replaces its data.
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

// The reply handler captures the member pointer, not the list, and looks the list up again through
// getInstance(), so it keeps no reference to an object that may be gone by then.
void SnsDataSingleton::request(List SnsDataSingleton::*list) {
    List& wanted = getInstance()->*list;
    // Set before sending, so a second call while the reply is pending sends nothing. A failed
    // reply clears it again, and the next call retries.
    if (std::exchange(wanted.isRequested, true)) return;
    C2sRequestFriends range;
    range.friendsType = wanted.type;
    range.iCount = wanted.maxCount;
    const auto onReply = [list](bool succeeded, const S2cRequestFriends& reply) {
        List& requested = getInstance()->*list;
        requested.isRequested = succeeded;
        if (!succeeded) return;
        requested.guests = reply.netGuestInfos;
        requested.notify();
    };
    SocketSendMsgUtils_FriendSystem::sendMsg_requestFriends(wanted.name, range, onReply);
}

// Outside of the menu, all notifications are rejected. The server later repeats those that change the lists.
void SnsDataSingleton::friendSystemEventOccurred(const S2cOperationDetail& update) {
    if (!shouldPopPVPInvite()) return rejectNotification(update.inviteVs.guestId);
    switch (update.operationInfo.operationType) {
        case OperationInfo::NoSuchPlayer:  // the requester has deleted his account
        case OperationInfo::RequestWithdrawn:
        // These three cases name the guest in operationInfo, the list changes below in
        // netGuestInfo.
        case OperationInfo::RejectFriendship: requests.remove(update.operationInfo.guestId); return requests.notify();
        case OperationInfo::FriendshipMade:
        case OperationInfo::FriendshipAccepted:
            ADSdk::getInstance()->sendAdjustEvent(Settings::In().friendEvent);
            // Both lists change before either event goes out, so a listener never finds the guest
            // in both.
            requests.remove(update.netGuestInfo.guestId);
            friends.add(update.netGuestInfo);
            requests.notify();
            return friends.notify();
        case OperationInfo::FriendshipRequested: requests.add(update.netGuestInfo); return requests.notify();
        case OperationInfo::FriendDeleted:
        case OperationInfo::DeletedByFriend: friends.remove(update.netGuestInfo.guestId); return friends.notify();
        case OperationInfo::FriendChanged:
        case OperationInfo::FriendWentOffline: friends.update(update.netGuestInfo); return friends.notify();
        case OperationInfo::Invite:
            // Without a handler, or if it returns false, the invitation is answered with a
            // rejection.
            if (!showInvitation || !showInvitation(update.inviteVs)) rejectNotification(update.inviteVs.guestId);
            return;
        default: return;
    }
}

// ---- Matches between friends

bool SnsDataSingleton::shouldPopPVPInvite() { return Loading::isMenuOpen(); }

void SnsDataSingleton::rejectNotification(int guestId) {
    OperationInfo answer(OperationInfo::RejectInvitation, guestId);
    answer.inviteVs.guestId = guestId;
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation("c2sInvitationRejectPKEvent", answer);
}

int SnsDataSingleton::getPkScore() const { return store().getDataForKey(key::pkScore); }
int SnsDataSingleton::getPkCount() const { return store().getDataForKey(key::pkCount); }

void SnsDataSingleton::addPkCount(int delta, std::function<void(bool)> done) {
    // The count can't drop below zero: with 2 stored and a delta of -3, nothing is written and
    // `done` gets false.
    const int count = store().getNewestDataForKey(key::pkCount) + delta;
    if (count >= 0) return store().setDataForKey(key::pkCount, count, std::move(done));
    if (done) done(false);
}
