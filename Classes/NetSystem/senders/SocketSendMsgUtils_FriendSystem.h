#pragma once

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Friends, friend requests and invitations to a match.
class SocketSendMsgUtils_FriendSystem : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_requestFriends(const std::string& name, const NetModelSpace::C2sRequestFriends& list,
                                       Done<NetModelSpace::S2cRequestFriends> done) {
        ask<NetModelSpace::S2cRequestFriends>("2010", name, list, std::move(done));
    }
    // If the operation has a result, it arrives as a push message, through S2cOperationDetail::event.
    static void sendMsg_requestOperation(const std::string& name, const NetModelSpace::OperationInfo& operation) {
        ask<NetModelSpace::EmptyModel>("2000", "extra_" + name, operation, nullptr,
                                       {.playAnim = false, .withMsgId = false});
    }
};
