#pragma once

#include "NetSystem/NetModels/NetRank.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The leaderboards.
class SocketSendMsgUtils_NetRankSystem : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_requestNetRankInfos(const std::string& name, const NetModelSpace::C2s_NetRank& list,
                                            Done<NetModelSpace::S2c_NetRank> done, SendFlags flags = {}) {
        ask<NetModelSpace::S2c_NetRank>("2020", name, list, std::move(done), flags);
    }
    // Confirms that the player has seen the last season's result, and starts his next season.
    static void sendMsg_summaryOperation(const std::string& name, const NetModelSpace::NetRankOperation& operation,
                                         Done<NetModelSpace::NetRankSummary> done) {
        ask<NetModelSpace::NetRankSummary>("2022", name, operation, std::move(done));
    }
};
