// How many matches the player has played and won. The server keeps them, and the device how long his streaks are.

#include <algorithm>
#include <limits>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/KeyValueStore.h"
#include "match/CaculateTools.h"
#include "match/settlement/Settlement.h"

namespace {

constexpr int longestWinStreak = 11;

void countUp(std::initializer_list<const char*> keys) {
    UserDefaultNetDataCenter& store = *UserDefaultNetDataCenter::getInstance();
    std::vector<WPair> counters;
    for (const char* key : keys) counters.push_back({key, store.getNewestDataForKey(key).toInt() + 1});
    store.setDataForKey(counters, nullptr, "");
}

// A streak ends with the first match that went otherwise.
void continueStreak(const char* key, bool goesOn, int longest = std::numeric_limits<int>::max()) {
    KeyValueStore::set(key, goesOn ? std::min(KeyValueStore::getInt(key) + 1, longest) : 0);
}

void continueStreakOfAllModes(bool win) { continueStreak("continueWinAllMode", win); }

}  // namespace

void CaculateTools::matchOverStatics(bool win) {
    continueStreak("continueWinV3X", win, longestWinStreak);
    continueStreak("continueLoseV3X", !win);
    continueStreakOfAllModes(win);
    win ? countUp({"totalGameV3X", "totalMatchV3X", "winGameV3X", "winMatchV3X"})
        : countUp({"totalGameV3X", "totalMatchV3X"});
}

void CaculateTools::otherModeGameOverStatiscs(bool win) {
    continueStreakOfAllModes(win);
    countGame(win);
}

void countGame(bool win) { win ? countUp({"totalGameV3X", "winGameV3X"}) : countUp({"totalGameV3X"}); }
