#pragma once

#include <vector>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Changes the player's profile on the server: name, looks, coins, diamonds, trophies. The reply's status tells whether
// the server has accepted a write.
class SocketSendMsgUtils_basicUserInfo : public SocketSendMsgUtils_abstract {
public:
    using OnSet = Done<NetModelSpace::SetBasicUserInfo>;

    // Deletes the player's account with all its data on the server.
    static void sendMsg_clearData(std::function<void(bool)> done);
    // Overwrites members of BasicUserInfo.
    static void sendMsg_setBasicUserInfo(const std::string& name, const std::vector<WPair>& members, OnSet done);
    // Stores the name that the player has on a social platform. Sent once, without a spinner.
    static void sendMsg_setBasicUserThirdPartyNameInfo(const std::string& member, const std::string& value);

    // Adds to coins or diamonds. The server refuses a change that would make a balance negative.
    static void sendMsg_deltaUpdateBasicUserInfo(const std::string& name, const std::vector<WPair>& changes,
                                                 OnSet done);
    static void sendMsg_deltaUpdateBasicUserInfo_ForCoinsNum(const std::string& name, int amount, OnSet done);
    static void sendMsg_deltaUpdateBasicUserInfo_ForDiamondsNum(const std::string& name, int amount, OnSet done);
    // Also updates the local balance once the server has confirmed. `reason` becomes the request's name. If the player
    // can't pay, `sent` is false: nothing is sent, and the open batch is dropped.
    using OnChange = std::function<void(bool succeeded, bool sent)>;
    static void sendMsg_modifyBasicUserInfo_addForCoinsNum(const std::string& reason, int amount, OnChange done);
    static void sendMsg_modifyBasicUserInfo_addForDiamondsNum(const std::string& reason, int amount, OnChange done);
};
