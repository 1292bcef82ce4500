// Counters of matches played and won, kept by the server, and winning and losing streaks, kept on the device.

#include <algorithm>
#include <limits>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/KeyValueStore.h"
#include "match/CaculateTools.h"
#include "match/settlement/Settlement.h"

namespace {

constexpr int longestWinStreak = 11;

void countUp(std::initializer_list<StoreKey<int>> keys) {
    std::vector<StoreValue> counters;
    for (const StoreKey<int>& key : keys) counters.push_back({key, store().getNewestDataForKey(key) + 1});
    store().setDataForKey(counters, nullptr, "");
}

// Extends a streak, or resets it.
void continueStreak(const char* key, bool goesOn, int longest = std::numeric_limits<int>::max()) {
    KeyValueStore::set(key, goesOn ? std::min(KeyValueStore::getInt(key) + 1, longest) : 0);
}

void continueStreakOfAllModes(bool win) { continueStreak("continueWinAllMode", win); }

}  // namespace

void CaculateTools::matchOverStatics(bool win) {
    continueStreak("continueWinV3X", win, longestWinStreak);
    continueStreak("continueLoseV3X", !win);
    continueStreakOfAllModes(win);
    win ? countUp({key::gamesPlayed, key::matchesPlayed, key::gamesWon, key::matchesWon})
        : countUp({key::gamesPlayed, key::matchesPlayed});
}

void CaculateTools::otherModeGameOverStatiscs(bool win) {
    continueStreakOfAllModes(win);
    countGame(win);
}

void countGame(bool win) { win ? countUp({key::gamesPlayed, key::gamesWon}) : countUp({key::gamesPlayed}); }
