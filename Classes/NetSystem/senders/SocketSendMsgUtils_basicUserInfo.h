#pragma once

#include <vector>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The player's profile on the server: who he is, and what he has in coins, diamonds and trophies. The callbacks of its
// writes hear in the reply's status whether the server agreed.
class SocketSendMsgUtils_basicUserInfo : public SocketSendMsgUtils_abstract {
public:
    using OnSet = Done<NetModelSpace::SetBasicUserInfo>;

    // Everything that the server keeps of the player, his account included.
    static void sendMsg_clearData(std::function<void(bool)> done);
    // Members of BasicUserInfo.
    static void sendMsg_setBasicUserInfo(const std::string& name, const std::vector<WPair>& members, OnSet done);
    // Nobody waits for this one.
    static void sendMsg_setBasicUserThirdPartyNameInfo(const std::string& member, const std::string& value);

    // Adds to numbers; the server refuses what would leave less than nothing.
    static void sendMsg_deltaUpdateBasicUserInfo(const std::string& name, const std::vector<WPair>& changes,
                                                 OnSet done);
    static void sendMsg_deltaUpdateBasicUserInfo_ForCoinsNum(const std::string& name, int amount, OnSet done);
    static void sendMsg_deltaUpdateBasicUserInfo_ForDiamondsNum(const std::string& name, int amount, OnSet done);
    // The same for what the player has on this device as well, once the server agrees. The reason is the request's
    // name. `sent` is false when there is too little of it: nothing was asked, and the open batch is dropped with
    // all that was to be paid.
    using OnChange = std::function<void(bool succeeded, bool sent)>;
    static void sendMsg_modifyBasicUserInfo_addForCoinsNum(const std::string& reason, int amount, OnChange done);
    static void sendMsg_modifyBasicUserInfo_addForDiamondsNum(const std::string& reason, int amount, OnChange done);
};
