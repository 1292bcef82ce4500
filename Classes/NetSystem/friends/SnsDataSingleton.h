#pragma once

#include <functional>
#include <vector>

#include "NetSystem/NetModels/Friends.h"
#include "engine/loop/Events.h"

// The player's friends and incoming friend requests, kept up to date by push messages. Screens listen to the events
// below; other results of an operation reach them through S2cOperationDetail::event, after the lists have changed.
class SnsDataSingleton {
public:
    using Guests = std::vector<NetModelSpace::NetGuestInfo>;
    static constexpr const char* friendsEvent = "SNS_FRIENDS_CHANGE";
    static constexpr const char* requestsEvent = "SNS_REDDOT_CHANGE";

    static SnsDataSingleton* getInstance();
    SnsDataSingleton();
    ~SnsDataSingleton();

    // Fetch a list, unless the session has it already.
    static void reqFriendData() { request(&SnsDataSingleton::friends); }
    static void reqApplyFriendData() { request(&SnsDataSingleton::requests); }
    const Guests& getFriends() const { return friends.guests; }
    const Guests& getRequests() const { return requests.guests; }
    bool isShowRedDot() const { return !requests.guests.empty(); }

    // ---- Matches between friends
    int getPkScore() const;
    // Number of today's matches.
    int getPkCount() const;
    void addPkCount(int delta, std::function<void(bool succeeded)> done);
    // Shows an invitation, or returns false while the player is busy. Set by higher-level code.
    static inline bool (*showInvitation)(const NetModelSpace::InviteVs& invitation) = nullptr;

private:
    struct List {
        const char* event;
        const char* name;  // of the request
        NetModelSpace::C2sRequestFriends::EN_FRIENDS_TYPE type;
        int maxCount;
        Guests guests;
        bool isRequested = false;

        void add(const NetModelSpace::NetGuestInfo& guest);
        void remove(int guestId);
        void update(const NetModelSpace::NetGuestInfo& guest);
        void notify() const { Events::In().dispatch(event); }
    };

    static void request(List SnsDataSingleton::*list);
    void friendSystemEventOccurred(const NetModelSpace::S2cOperationDetail& update);
    // Whether the game accepts notifications of the friend system: only in the menu.
    static bool shouldPopPVPInvite();
    static void rejectNotification(int guestId);

    List friends{friendsEvent, "testRequest", NetModelSpace::C2sRequestFriends::Friends, 100};
    List requests{requestsEvent, "snsApplyListRequest", NetModelSpace::C2sRequestFriends::IncomingRequests, 50};
    Events::Handle listener;
};
