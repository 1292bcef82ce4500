#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/tables/Records.h"

// Resource ids and amounts, each id once. The server stores them as "|101,350||2005,3|".
using OfflineRewards = std::vector<std::pair<int, int>>;
std::string toText(const OfflineRewards& rewards);
OfflineRewards offlineRewardsFromText(const std::string& text);

// Converts offline time into random rewards. Draws from the groups of the table in turn; each item costs some of the
// time.
struct OfflineSearch {
    using Item = cfg::bd::offlineitem;
    using Items = std::vector<std::shared_ptr<Item>>;
    // Resource id and amount; id 0 for nothing.
    using GetReward = std::function<std::pair<int, int>(const Item&)>;

    void run(const Items& items, const GetReward& getReward);
    // The next random number below 100.
    int draw();

    OfflineRewards found;
    uint32_t state = 0;  // of the random generator: the same seed finds the same kinds again
    int secondsLeft = 0;
    int secondsSpent = 0;
    size_t maxKinds = 0;

private:
    bool drawFrom(const Items& group, const GetReward& getReward);
    bool add(std::pair<int, int> reward);
};

// Rewards for the time that the player is away, counted from the last time they were collected, or from the first
// visit; and quick rewards for watching a video.
class OfflineDataSingleton {
public:
    using Done = std::function<void(bool succeeded)>;

    // Seconds counted so far, up to the limit.
    static int getOfflineSecond();
    // Enough time has been counted to offer the rewards.
    static bool isRewardReady() { return getOfflineSecond() > 600; }
    // There are rewards to collect, or counting hasn't begun yet.
    static bool isShowRedPoint();
    static constexpr const char* redPointEvent = "CheckOfflineRedPoint";
    // Coins per hour in the player's league.
    static int getOfflineHour();
    // Quick rewards taken today.
    static int getOfflineAdCount();

    // Starts counting on the first visit.
    static void InitOfflineTime(const Done& done);
    // The rewards to collect, sorted by id. Draws new ones first and stores them on the server.
    static OfflineRewards getOfflineReward2(bool quick);
    // On success, `done` runs when the player has closed the reward pop-up.
    static void receiveOfflineReward(const OfflineRewards& rewards, bool quick, const Done& done);

private:
    static void recordOfflineTime(const Done& done);
};
