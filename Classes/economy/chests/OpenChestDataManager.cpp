/*
 * Keeps the session's chest slots in one vector, whose index is the holderId. Loading replaces the
 * whole list; afterwards single slots change as the server confirms an insert, an unlocking or an
 * opening. Searches return pointers into the vector, which become invalid when the list is loaded
 * again.
 */
#include "economy/chests/OpenChestDataManager.h"

#include <algorithm>
#include <utility>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/senders/SocketSendMsgUtils_openChestSystem.h"
#include "core/MultiLanguageUtils.h"
#include "core/Session.h"
#include "kit/Numbers.h"

using Sender = SocketSendMsgUtils_openChestSystem;

OpenChestDataManager* OpenChestDataManager::getInstance() { return &ofSession<OpenChestDataManager>(); }

// ---- The slots

void OpenChestDataManager::initData_auto_network() {
    auto& sentAtSignIn = NetDataCenter::getInstance()->getUserLogin().userChestInfoModels;
    if (sentAtSignIn.empty()) return readDataOfUserChestInfoModels_network();
    // exchange() empties the list from the sign-in, so a later call requests the slots instead of
    // reusing old ones.
    initData_network(std::exchange(sentAtSignIn, {}));
}

void OpenChestDataManager::initData_network(const std::vector<NetModelSpace::UserChestInfoModel>& serverSlots) {
    // Builds each slot anew: the constructor loads the config data of its chest, and isNew and
    // isRequestPending return to false.
    slots = std::vector<UserChestInfoModel>(serverSlots.begin(), serverSlots.end());
}

void OpenChestDataManager::readDataOfUserChestInfoModels_network() {
    Sender::sendMsg_getUserChestInfoModelsArray("readDataOfUserChestInfoModels_network",
                                                [](bool succeeded, const auto& serverSlots) {
                                                    if (succeeded) getInstance()->initData_network(serverSlots);
                                                });
}

// ---- New chests

UserChestInfoModel* OpenChestDataManager::getUnlockedAndHasNoChestUserChestInfoModel() {
    // Leaves out the last slot, so of five only 0 to 3 are searched. An empty list has no last
    // element to step back to.
    const auto end = slots.empty() ? slots.end() : slots.end() - 1;
    const auto found =
        std::find_if(slots.begin(), end, [](const auto& slot) { return slot.isUnlockedSlotYetNoChest(); });
    return found == end ? nullptr : &*found;
}

void OpenChestDataManager::insertChestInfoModelIntoChestSlot_network(int chestId, int rankLvl,
                                                                     std::function<void(bool)> done) {
    const Batch batch("insertChest");  // several may be won at once
    Sender::sendMsg_insertChest("insert", chestId, rankLvl, [done](bool succeeded, const auto& filled) {
        // storeSlot() is reached only on success, and `done` gets false too if the returned
        // holderId matches no slot.
        const bool isPlaced = succeeded && getInstance()->storeSlot(filled);
        if (done) done(isPlaced);
    });
}

bool OpenChestDataManager::storeSlot(const NetModelSpace::UserChestInfoModel& filled) {
    if (filled.holderId < 0 || filled.holderId >= int(slots.size())) return false;
    slots[filled.holderId] = UserChestInfoModel(filled);
    // Has to follow the assignment, which resets the flag.
    slots[filled.holderId].isNew = true;
    return true;
}

// ---- Unlocking

UserChestInfoModel* OpenChestDataManager::getFirst(UserChestInfoModel::OpenState state) {
    const auto found = std::ranges::find_if(
        slots, [state](const auto& slot) { return slot.getChestOpenStateWhenHasChest() == state; });
    return found == slots.end() ? nullptr : &*found;
}

std::string OpenChestDataManager::getTimeStringWithLeftedTimeInSeconds(int seconds) {
    constexpr int hour = 3600;
    if (seconds < hour) return std::to_string(seconds / 60) + getStringWithId(text::minutes);
    // 5400 seconds give 1.5 with one decimal; 7200 leave no remainder and are shown as 2.
    return numbers::toText(double(seconds) / hour, seconds % hour ? 1 : 0) + getStringWithId(text::hours);
}

void OpenChestDataManager::openUnlockedChestWithModel(UserChestInfoModel& slot) {
    slot.hasChest = false;
    // A start time of 0 marks a chest as not unlocking. isUnlocked stays as it is, so the slot can
    // take the next chest.
    slot.chestId = slot.startOpenTime = 0;
    slot.chestInfo = {};
}
