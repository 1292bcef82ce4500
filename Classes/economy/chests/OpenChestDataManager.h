#pragma once

#include <functional>
#include <string>
#include <vector>

#include "economy/chests/ChestInfoModel.h"
#include "economy/chests/OpenChestTimer.h"

// The player's slots, in which won chests wait to be opened. The server keeps them; what changes here has been
// confirmed by it.
class OpenChestDataManager {
public:
    static OpenChestDataManager* getInstance();

    // ---- The slots: five, each at the place of its number
    std::vector<UserChestInfoModel>& getUserChestInfoModelsVector() { return slots; }
    // From what the sign-in has told, or else from the server.
    void initData_auto_network();
    void initData_network(const std::vector<NetModelSpace::UserChestInfoModel>& sent);
    void readDataOfUserChestInfoModels_network();

    // ---- New chests. The last slot never counts as free, though the server fills it first.
    bool isUnlockedChestSlotsAllHaveChests() { return !getUnlockedAndHasNoChestUserChestInfoModel(); }
    UserChestInfoModel* getUnlockedAndHasNoChestUserChestInfoModel();
    void insertChestInfoModelIntoChestSlot_network(int chestId, int rankLvl, std::function<void(bool)> done);

    // ---- Unlocking, one chest at a time
    UserChestInfoModel* getUnlockingModel() { return getFirst(UserChestInfoModel::Unlocking); }
    UserChestInfoModel* getCounldOpenNowModel() { return getFirst(UserChestInfoModel::Ready); }
    OpenChestTimer& getTimer() { return timer; }
    // How long a locked chest will take: "30分钟", "1.5小时".
    static std::string getTimeStringWithLeftedTimeInSeconds(int seconds);

    // ---- What the server has agreed to
    void speedUpUnlocking(UserChestInfoModel& slot, int seconds) { slot.startOpenTime -= seconds; }
    void openUnlockedChestWithModel(UserChestInfoModel& slot);
    void unlockChestSlot(int holderId) { slots.at(holderId).isUnlocked = true; }

private:
    bool place(const NetModelSpace::UserChestInfoModel& filled);
    UserChestInfoModel* getFirst(UserChestInfoModel::OpenState state);

    std::vector<UserChestInfoModel> slots;
    OpenChestTimer timer;
};
