#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/NetRank.h"
#include "engine/base/Geometry.h"

// A leaderboard from the server: players by rank, with separator rows.
struct NetRankListData {
    using NetRankInfo = NetModelSpace::NetRankInfo;

    std::vector<NetRankInfo> rows;
    bool isLoaded = false;

    // -1 if there is no such row.
    int getIndexOf(int guestId) const;
    int getIndexByRank(int rank) const;
    // Moves a player to the rank in his new entry. Players in between move up or down; separators stay.
    void move(const NetRankInfo& entry);
};

// One of the ten groups between which players are promoted and relegated.
struct StaticRankGrounInfo {
    int nameId;
    std::string image;
};

// The leaderboards: the player's group, his friends, the world. At the end of a season, the best get chests and
// are promoted, and the last are relegated.
class NetRankDataMgr {
public:
    using Done = std::function<void(bool succeeded)>;
    // A list has changed; the event's data is its type.
    static constexpr const char* listEvent = "NET_RANK_LIST";
    // The player's rank in his group has changed; the list isn't updated yet.
    static constexpr const char* rankEvent = "NET_RANK_PLACE";

    static NetRankDataMgr* getInstance();

    // ---- The lists
    const NetRankListData& getList(EN_NET_RANK_TYPE type) const { return lists[size_t(type)]; }
    // Fetches the player's group, even if it is loaded already. Without `done`, no spinner shows.
    void init_network(Done done);
    // Fetches the list unless it is loaded.
    void switchDataSource_network(EN_NET_RANK_TYPE type, const Done& done);
    void clearDataOfFriendsAndWorld();

    // ---- The player's group
    // Null until the group is loaded.
    const NetModelSpace::NetRankInfo* getSelfNetRankInfo() const;
    int getLevel() const { return group.rankLevel; }
    static StaticRankGrounInfo getGroupInfo(int level);
    // The chest bonus of each group.
    const std::vector<NetModelSpace::RankList>& getRankLists() const { return bonuses; }
    const NetModelSpace::NetRankBasic& getSeason() const { return season; }
    int getLeftSeconds() const;  // of the season; negative after its end
    // Picture of the chest that a rank earns at the end of the season; empty for none.
    std::string getChestPicture(int rank) const;
    static Color3B getRankColor(int rank);

    // ---- Changes of rank
    void setNewestNetRankInfo(const NetModelSpace::NetRankInfo& entry);
    const NetModelSpace::NetRankInfo& getNewestNetRankInfo() const { return newest; }
    bool isNetRankChanged() const;
    // Moves the player to his new rank in the list.
    void useNewestNetRankInfo();

    // ---- The end of a season
    void setNetRankSummary(const NetModelSpace::NetRankSummary& newSummary);
    const NetModelSpace::NetRankSummary& getNetRankSummary() const { return summary; }
    bool shouldShowNetRankSummary() const { return hasSummary; }
    // Gives the player his chest and starts his next season.
    void takeNetRankSummary();

private:
    void store(EN_NET_RANK_TYPE type, const NetModelSpace::S2c_NetRank& reply);
    void storeGroup(const NetModelSpace::S2c_NetRank& reply);

    std::array<NetRankListData, 3> lists;
    NetModelSpace::NetRankBasic season;
    NetModelSpace::RankListInfo group;
    std::vector<NetModelSpace::RankList> bonuses;  // by level
    std::array<std::string, 4> chestPictures;      // for ranks 1, 2 and 3, and for those below
    NetModelSpace::NetRankInfo newest;
    NetModelSpace::NetRankSummary summary;
    bool hasSummary = false;
};
