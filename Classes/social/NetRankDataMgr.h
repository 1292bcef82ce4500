#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/NetRank.h"
#include "engine/base/Geometry.h"

// A leaderboard as the server has sent it: players by their places, and rows that part them.
struct NetRankListData {
    using NetRankInfo = NetModelSpace::NetRankInfo;

    std::vector<NetRankInfo> rows;
    bool isLoaded = false;

    // -1 for who isn't in it.
    int getIndexOf(int guestId) const;
    int getIndexByRank(int rank) const;
    // The player is now at the place that his new entry names; those between move up or down, while the lines stay.
    void move(const NetRankInfo& entry);
};

// One of the ten groups through which players rise and fall.
struct StaticRankGrounInfo {
    int nameId;
    std::string image;
};

// The leaderboards: the player's own group, his friends, the world. A period of some days ends with chests and a new
// group.
class NetRankDataMgr {
public:
    using Done = std::function<void(bool succeeded)>;
    // A list is another one now; its type comes along.
    static constexpr const char* listEvent = "NET_RANK_LIST";
    // The player's place in his group has changed; his list does not know it yet.
    static constexpr const char* placeEvent = "NET_RANK_PLACE";

    static NetRankDataMgr* getInstance();

    // ---- The lists
    const NetRankListData& getList(EN_NET_RANK_TYPE type) const { return lists[size_t(type)]; }
    // The own group, whether it is there already or not. Without `done` nobody waits for it.
    void init_network(Done done);
    // Asks for what is not there yet.
    void switchDataSource_network(EN_NET_RANK_TYPE type, const Done& done);
    void clearDataOfFriendsAndWorld();

    // ---- The own group
    // Null before it has come.
    const NetModelSpace::NetRankInfo* getSelfNetRankInfo() const;
    int getLevel() const { return group.rankLevel; }
    static StaticRankGrounInfo getStaticRankGrounInfo(int level);
    const std::vector<NetModelSpace::RankList>& getRankLists() const { return bonuses; }
    const NetModelSpace::NetRankBasic& getSeason() const { return season; }
    int getLeftSeconds() const;
    // The chest that a place gets at the end of the period, as a picture; empty for none.
    std::string getChestPicture(int rank) const;
    static Color3B getRankColor(int rank);

    // ---- A new place
    void setNewestNetRankInfo(const NetModelSpace::NetRankInfo& entry);
    const NetModelSpace::NetRankInfo& getNewestNetRankInfo() const { return newest; }
    bool isNetRankChanged() const;
    void useNewestNetRankInfo();

    // ---- The end of a period
    void setNetRankSummary(const NetModelSpace::NetRankSummary& news);
    const NetModelSpace::NetRankSummary& getNetRankSummary() const { return summary; }
    bool shouldShowNetRankSummary() const { return hasSummary; }
    // The player gets his chest, and the next period begins for him.
    void takeNetRankSummary();

private:
    void store(EN_NET_RANK_TYPE type, const NetModelSpace::S2c_NetRank& reply);
    void storeGroup(const NetModelSpace::S2c_NetRank& reply);

    std::array<NetRankListData, 3> lists;
    NetModelSpace::NetRankBasic season;
    NetModelSpace::RankListInfo group;
    std::vector<NetModelSpace::RankList> bonuses;  // by level
    std::array<std::string, 4> chestPictures;      // of the first three places and of those behind them
    NetModelSpace::NetRankInfo newest;
    NetModelSpace::NetRankSummary summary;
    bool hasSummary = false;
};
