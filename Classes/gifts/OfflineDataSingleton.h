#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/tables/Records.h"

// Resource ids and amounts; each id stands there once. The server keeps them as "|101,350||2005,3|".
using OfflineRewards = std::vector<std::pair<int, int>>;
std::string toText(const OfflineRewards& rewards);
OfflineRewards offlineRewardsFromText(const std::string& text);

// Turns time into rewards: the groups of the table take turns, and each thing that is found costs some of the time.
struct OfflineSearch {
    using Item = cfg::bd::offlineitem;
    using Items = std::vector<std::shared_ptr<Item>>;
    // Resource id and amount; id 0 for nothing.
    using Find = std::function<std::pair<int, int>(const Item&)>;

    void run(const Items& items, const Find& find);
    // The next number below 100.
    int draw();

    OfflineRewards found;
    uint32_t state = 0;  // of its own chance: whoever looks again finds the same kinds
    int secondsLeft = 0;
    int secondsSpent = 0;
    size_t mostKinds = 0;

private:
    bool take(const Items& group, const Find& find);
    bool add(std::pair<int, int> reward);
};

// What is found while the player is away, from his first look on, and again from each time when he has taken it; and
// now and then a quick reward for a video.
class OfflineDataSingleton {
public:
    using Done = std::function<void(bool succeeded)>;

    // Since when it counts, up to the most that counts.
    static int getOfflineSecond();
    // Enough of it for a look.
    static bool isWorthALook() { return getOfflineSecond() > 600; }
    // Something waits, or the time hasn't begun yet.
    static bool isShowRedPoint();
    static constexpr const char* redPointEvent = "CheckOfflineRedPoint";
    // Coins in an hour, in the player's league.
    static int getOfflineHour();
    // Quick rewards taken today.
    static int getOfflineAdCount();

    // The first look starts the time.
    static void InitOfflineTime(const Done& done);
    // What waits now, by id. It looks for more first, and the server keeps what it finds.
    static OfflineRewards getOfflineReward2(bool quick);
    // `done` hears of success when the player has seen what he got.
    static void receiveOfflineReward(const OfflineRewards& rewards, bool quick, const Done& done);

private:
    static void recordOfflineTime(const Done& done);
};
