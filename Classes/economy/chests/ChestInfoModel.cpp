/*
 * Derives a slot's state, remaining time and diamond price from its start time and the server's
 * clock, so nothing here has to be updated as time passes.
 */
#include "economy/chests/ChestInfoModel.h"

#include <algorithm>

#include "NetSystem/connection/NetTimerCenter.h"
#include "economy/chests/OpenChestUtils.h"

namespace {

constexpr int secondsForDiamond = 300;

int getServerTime() { return int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds()); }

}  // namespace

std::string ChestInfoModel::getChestStyleCsbFilePath() const {
    return OpenChestUtils::getChestStyleCsbFilePath(chestLevel);
}
std::string ChestInfoModel::getChestFileName() const { return OpenChestUtils::getChestFileName(chestLevel); }

UserChestInfoModel::UserChestInfoModel(const NetModelSpace::UserChestInfoModel& slot)
    : NetModelSpace::UserChestInfoModel(slot) {
    if (isHoldingChest()) chestInfo = OpenChestUtils::getChestInfoModel(chestId, rankLvl);
}

UserChestInfoModel::OpenState UserChestInfoModel::getChestOpenStateWhenHasChest() const {
    // An empty slot also counts as Locked, so callers that care must ask isHoldingChest() too.
    if (!isHoldingChest() || startOpenTime == 0) return Locked;
    return getLeftedTimeInSecondsToUnlock() > 0 ? Unlocking : Ready;
}

int UserChestInfoModel::getLeftedTimeInSecondsToUnlock() const {
    if (!isHoldingChest()) return -1;
    const int unlockSeconds = chestInfo.unlockTime * 60;
    // The clamp keeps a server clock behind startOpenTime from giving more than the full time;
    // unlockTime must not be negative.
    return startOpenTime == 0 ? unlockSeconds
                              : std::clamp(startOpenTime + unlockSeconds - getServerTime(), 0, unlockSeconds);
}

int UserChestInfoModel::openNowNeededDiamonsCount() const {
    if (!isHoldingChest()) return 999;
    const int unlocked = chestInfo.unlockTime * 60 - getLeftedTimeInSecondsToUnlock();
    // With gem 12 and 1000 seconds of unlocking gone, 1000 / 300 = 3, so the price is 9.
    return std::max(chestInfo.gem - unlocked / secondsForDiamond, 0);
}
