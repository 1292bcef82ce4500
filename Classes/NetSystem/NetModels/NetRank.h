#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

enum class EN_NET_RANK_TYPE : unsigned { OwnGroup, FriendsOnly, World };
enum class EN_NET_RANK_SUMMARY_OPERATION : unsigned { SummaryTaken = 1 };

// The leaderboards.
namespace NetModelSpace {

// A row of a leaderboard.
struct NetRankInfo : NetModel_abstract {
    // Values of netRank that mark separator rows.
    enum { Gap = -10, PromotedAbove = -20, RelegatedBelow = -30 };

    int guestId = 0;
    std::string username;
    std::string imageUrl;
    std::string drawnFace;  // looks of the portrait, such as "F-orange-brown", shown if there is no picture
    int netRank = 0;        // place, from 0, or one of the values above
    int netRankValue = 0;   // coins won this season in the player's group, trophies in the other leaderboards
    int rankLevel = 0;      // level of the player's group
    JSON_FIELDS(guestId, username, imageUrl, drawnFace, netRank, netRankValue, rankLevel)

    // File name of the player's picture in the cache, without its extension.
    std::string getUniqueString() const { return std::to_string(guestId); }
};

struct C2s_NetRank : NetModel_abstract {
    EN_NET_RANK_TYPE netRankType = EN_NET_RANK_TYPE::OwnGroup;
    // The server ignores this range.
    int fromIndex = 0;
    int iCount = 0;
    JSON_FIELDS(netRankType, fromIndex, iCount)
};

struct NetRankBasic : NetModel_abstract {
    int iSeason = 0;
    int endTime = 0;  // server time, in seconds
    JSON_FIELDS(iSeason, endTime)
};

// The level of the player's group, and the chests that its ranks earn.
struct RankListInfo : NetModel_abstract {
    int rankLevel = 0;
    int firstId = 0;
    int secondId = 0;
    int thirdId = 0;
    int otherId = 0;
    int otherCount = 0;  // number of ranks after the third that earn the chest otherId
    JSON_FIELDS(rankLevel, firstId, secondId, thirdId, otherId, otherCount)
};

// The bonus on the contents of these chests for groups of one level.
struct RankList : NetModel_abstract {
    int rankLevel = 0;
    int extraPercent = 0;
    JSON_FIELDS(rankLevel, extraPercent)
};

struct S2c_NetRank : NetModel_abstract {
    std::vector<NetRankInfo> netRankInfos;
    NetRankBasic netRankBasic;
    RankListInfo rankListInfo;
    std::vector<RankList> rankLists;  // by level
    JSON_FIELDS(netRankInfos, netRankBasic, rankListInfo, rankLists)
};

struct S2c_NetRankBroadcast : NetModel_abstract {
    std::vector<NetRankInfo> netRankInfos;
    JSON_FIELDS(netRankInfos)
};

struct NetRankOperation : NetModel_abstract {
    EN_NET_RANK_SUMMARY_OPERATION operationType = EN_NET_RANK_SUMMARY_OPERATION::SummaryTaken;
    JSON_FIELDS(operationType)
};

// The player's result at the end of a season.
struct NetRankSummary : NetModel_abstract {
    int chestId = -1;  // -1: none
    NetRankInfo netRankInfo;
    JSON_FIELDS(netRankInfo, chestId)
};

}  // namespace NetModelSpace
