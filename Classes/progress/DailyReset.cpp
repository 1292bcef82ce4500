/*
 * Puts the daily counters back to their initial values when the local day has changed. The time of
 * the last reset decides between three cases: an account without any reset, a second call on the
 * same day, and a new day. Values on the device are written here, but the caller must save the
 * returned ones. They include the new reset time, and until that is saved and passed in again,
 * another call repeats the reset.
 */
#include "progress/DailyReset.h"

#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/host/ADSdk.h"
#include "core/Helpers.h"
#include "kit/KeyValueStore.h"

namespace {

// These keys are also in the longer table below, which replaces this one from the second active
// day on.
const WPair firstDayOnDevice[] = {
    {"dayVideoRetryWatched", 0},
    {"dayWinVideoWatched", false},
    {"share3win", false},
};

const WPair everyDayOnDevice[] = {
    {"UserDefaults_CountOfBoughtOfTicketsChest", 0},
    {"CountOfPopOutPush", 0},
    {"CountOfWatchedVideoForPhysicalPower", 0},
    {"CountOfSharingThisDayForPhysicalPower", 0},
    {"UserDefault_countOfWatchedVideoInMainLayer", 0},
    {"countOfWatchedVideosAtChestScene", 0},
    {"countOfEnterMainLayerEveryDay", 0},
    {"CheckPopUpItem_Christmas2019", false},
    {"newStartPackageShowed", false},
    {"dayVideoRetryWatched", 0},
    {"dayWinVideoWatched", false},
    {"share3win", false},
    {"videoRetryTimes", 0},
    {"dailyWinLocalNet", 0},
    {"everyday_fwin", 0},
    {"SkinGift2023Showed", false},
    {"national2019PopUped", false},
    {"Anniversary2019PopUped", false},
    {"successInterstitial", 0},
    {"failInterstitial", 0},
    {"pauseInterstitial", 0},
    {"DailySwitchIn", 0},
    {"numOfShowInterstitialFromProfileToMain", 0},
    {"numOfShowInterstitialFromTaskToMain", 0},
    {"numOfShowInterstitialFromSettingToMain", 0},
    {"dailyShopEnterTipsShowed", false},
    {"DayFreeCoin", 0},
    {"hasShowLottry", false},
    {"hasShowOfflineReward", false},
    {"dailyGameCnt", 0},
};

std::vector<StoreValue> everyDayOnServer(const std::string& now, int activeDays) {
    std::vector<StoreValue> values = {
        key::dayEquipsDrawn,
        {key::lastReset, now},
        key::signInGiftTakenToday,
        key::worldCupTries,
        {key::activeDays, activeDays},
        key::lotteryWon,
        key::lastLotteryDraw,
        key::lastFreeCoins,
        key::menuSeenToday,
        key::scoreGoodsPurchases,
        key::pkCount,
        key::quickOfflineCount,
        key::turntableVideoSpinsUsed,
        key::turntableFreeSpinsUsed,
        key::turntableRackets,
        key::turntablePool,
    };
    // The functions are called only now, so a counter must be registered before the reset to be
    // part of it.
    for (const auto& plays : dailyCounters) values.push_back(plays());
    return values;
}

template <class Entries> void setOnDevice(const Entries& entries) {
    for (const WPair& entry : entries) KeyValueStore::set(entry.key, entry.value);
}

}  // namespace

std::vector<StoreValue> resetForNewDay(const std::string& now, const AccountDays& account) {
    // The first reset leaves the number of active days as it is and returns only the time, so the
    // first increase comes with the next new day.
    if (account.lastReset.empty()) {
        setOnDevice(firstDayOnDevice);
        ADSdk::getInstance()->trackUserSet({{"active_day", account.activeDays}});
        return {{key::lastReset, now}};
    }
    if (isSameDay(now, account.lastReset)) return {};

    // Grows by one per reset, however long the player was away: 4 becomes 5 after a day or after a
    // week.
    const int activeDays = account.activeDays + 1;
    ADSdk::getInstance()->trackUserSet({{"active_day", activeDays}});
    setOnDevice(everyDayOnDevice);
    // A separate count on the device, which may differ from the account's active days.
    KeyValueStore::set("days", KeyValueStore::getInt("days") + 1);
    return everyDayOnServer(now, activeDays);
}
