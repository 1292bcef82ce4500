#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

namespace NetModelSpace {

// Another player, as the friend system shows him.
struct NetGuestInfo : NetModel_abstract {
    enum State : unsigned { Online = 100, InMatch = 200, Offline = 300 };

    int guestId = 0;
    std::string username;
    std::string imageUrl;
    std::string drawnFace;  // looks of the portrait, such as "F-orange-brown", shown if there is no picture
    State netState = Online;
    int logOffTime = 0;
    int logInTime = 0;
    int ranksNum = 0;
    int totalGameV3X = 0;
    int winGameV3X = 0;  // in percent
    JSON_FIELDS(guestId, username, imageUrl, drawnFace, netState, logOffTime, logInTime, ranksNum, totalGameV3X,
                winGameV3X)
};

struct C2sRequestFriends : NetModel_abstract {
    enum EN_FRIENDS_TYPE : unsigned { Friends, IncomingRequests };

    EN_FRIENDS_TYPE friendsType = Friends;
    int fromIndex = 0;
    int iCount = 0;
    JSON_FIELDS(friendsType, fromIndex, iCount)
};

struct S2cRequestFriends : NetModel_abstract {
    std::vector<NetGuestInfo> netGuestInfos;
    JSON_FIELDS(netGuestInfos)
};

// An invitation to a match.
struct InviteVs : NetModel_abstract {
    enum EN_GAME_SET : unsigned { OneSet = 1, BestOfThree = 3 };

    EN_GAME_SET gameSet = BestOfThree;
    int betValue = 0;
    int guestId = 0;
    int64_t roomId = 0;
    std::string username;
    JSON_FIELDS(gameSet, betValue, guestId, roomId, username)
};

// An operation between two players: a request from one of them, a notification to either, or the reason for a refusal
// (from 600 on).
struct OperationInfo : NetModel_abstract {
    enum EN_OPERATION_TYPE : unsigned {
        RequestFriendship = 100,
        AcceptFriendship = 110,
        RejectFriendship = 120,
        FriendshipMade = 130,       // notification: I accepted this player's request
        RequestWithdrawn = 140,     // notification: this player withdrew his request
        FriendshipAccepted = 150,   // notification: this player accepted my request
        FriendshipRequested = 160,  // notification: this player requests my friendship
        Invite = 170,
        AcceptInvitation = 171,
        RejectInvitation = 172,
        CancelInvitation = 173,
        DeleteFriend = 200,
        FriendDeleted = 210,  // notification: I deleted this friend
        DeletedByFriend = 220,
        FriendChanged = 300,
        FriendWentOffline = 310,
        ListIsFull = 600,
        NoSuchPlayer = 601,
        RequestToSelf = 602,
        AlreadyFriends = 603,
        RequestAlreadyReceived = 604,
    };

    explicit OperationInfo(EN_OPERATION_TYPE operationType = RequestFriendship, int guestId = 0)
        : operationType(operationType), guestId(guestId) {}

    EN_OPERATION_TYPE operationType;
    int guestId;
    InviteVs inviteVs;
    JSON_FIELDS(operationType, guestId, inviteVs)
};

struct S2cOperationDetail : NetModel_abstract {
    // The event that notifies the game's screens. The trailing space is part of the name.
    static constexpr const char* event = "FriendsOperation ";

    OperationInfo operationInfo;
    NetGuestInfo netGuestInfo;
    InviteVs inviteVs;
    JSON_FIELDS(operationInfo, netGuestInfo, inviteVs)
};

}  // namespace NetModelSpace
