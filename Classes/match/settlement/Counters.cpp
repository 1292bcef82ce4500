// Counters of matches played and won, kept by the server, and winning and losing streaks, kept on the device.

#include <algorithm>
#include <limits>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/KeyValueStore.h"
#include "match/CaculateTools.h"
#include "match/settlement/Settlement.h"

namespace {

// Limits only the streak in continueWinV3X; the losing streak and the one of all modes have no
// such cap.
constexpr int maxWinStreak = 11;

void countUp(std::initializer_list<StoreKey<int>> keys) {
    std::vector<StoreValue> counters;
    // Each counter is raised from its newest value, and all go out in one call.
    for (const StoreKey<int>& key : keys) counters.push_back({key, store().getNewestDataForKey(key) + 1});
    store().setDataForKey(counters, nullptr, "");
}

void updateStreak(const char* key, bool isExtended, int max = std::numeric_limits<int>::max()) {
    // With the cap of 11, a win at 11 stays at 11; a broken streak falls to 0.
    KeyValueStore::set(key, isExtended ? std::min(KeyValueStore::getInt(key) + 1, max) : 0);
}

void updateStreakOfAllModes(bool win) { updateStreak("continueWinAllMode", win); }

}  // namespace

// Raises matchesPlayed, so callers that need the number of earlier matches must read it first.
void CaculateTools::matchOverStatics(bool win) {
    updateStreak("continueWinV3X", win, maxWinStreak);
    updateStreak("continueLoseV3X", !win);
    updateStreakOfAllModes(win);
    win ? countUp({key::gamesPlayed, key::matchesPlayed, key::gamesWon, key::matchesWon})
        : countUp({key::gamesPlayed, key::matchesPlayed});
}

// Leaves both V3X streaks and the match counters alone.
void CaculateTools::otherModeGameOverStatiscs(bool win) {
    updateStreakOfAllModes(win);
    countGame(win);
}

void countGame(bool win) { win ? countUp({key::gamesPlayed, key::gamesWon}) : countUp({key::gamesPlayed}); }
