#pragma once

#include <functional>
#include <string>
#include <vector>

#include "economy/chests/ChestInfoModel.h"
#include "economy/chests/OpenChestTimer.h"

// The player's chest slots, stored on the server. Changes are applied here once the server has confirmed them.
class OpenChestDataManager {
public:
    static OpenChestDataManager* getInstance();

    // ---- The slots, indexed by holderId: five, or none until they are loaded
    std::vector<UserChestInfoModel>& getUserChestInfoModelsVector() { return slots; }
    // Takes the slots from the reply to the sign-in, or requests them if it had none.
    void initData_auto_network();
    void initData_network(const std::vector<NetModelSpace::UserChestInfoModel>& serverSlots);
    void readDataOfUserChestInfoModels_network();

    // ---- New chests. The last slot never counts as free here, though the server fills it first.
    bool isUnlockedChestSlotsAllHaveChests() { return !getUnlockedAndHasNoChestUserChestInfoModel(); }
    UserChestInfoModel* getUnlockedAndHasNoChestUserChestInfoModel();
    void insertChestInfoModelIntoChestSlot_network(int chestId, int rankLvl, std::function<void(bool)> done);

    // ---- Unlocking, one chest at a time. Null when there is no such chest.
    UserChestInfoModel* getUnlockingModel() { return getFirst(UserChestInfoModel::Unlocking); }
    UserChestInfoModel* getCounldOpenNowModel() { return getFirst(UserChestInfoModel::Ready); }
    OpenChestTimer& getTimer() { return timer; }
    // Unlock time of a locked chest: "30分钟", "1.5小时".
    static std::string getTimeStringWithLeftedTimeInSeconds(int seconds);

    // ---- Apply what the server has confirmed
    void speedUpUnlocking(UserChestInfoModel& slot, int seconds) { slot.startOpenTime -= seconds; }
    void openUnlockedChestWithModel(UserChestInfoModel& slot);
    void unlockChestSlot(int holderId) { slots.at(holderId).isUnlocked = true; }

private:
    bool storeSlot(const NetModelSpace::UserChestInfoModel& filled);
    UserChestInfoModel* getFirst(UserChestInfoModel::OpenState state);

    std::vector<UserChestInfoModel> slots;
    OpenChestTimer timer;
};
