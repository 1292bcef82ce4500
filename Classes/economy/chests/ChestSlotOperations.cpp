/*
 * Checks whether an action on a slot is possible, sends it to the server, and changes the stored
 * slot once the answer confirms it. Starting to unlock, opening and buying block their slot while
 * the request is on its way, so a second tap is refused. The answer first updates the slot, then
 * unblocks it, then calls `done`. Answers look the slot up again by holderId, since the stored
 * list may have been replaced in the meantime.
 */
#include "economy/chests/ChestSlotOperations.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_openChestSystem.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/loop/Layer.h"
#include "kit/KeyValueStore.h"

namespace {

using Sender = SocketSendMsgUtils_openChestSystem;
using Done = ChestSlotOperations::Done;

constexpr const char* videoPage = "box_reward";

OpenChestDataManager& chests() { return *OpenChestDataManager::getInstance(); }
// at() throws for a holderId outside the list, so the slots must be loaded before one is used.
UserChestInfoModel& slotOf(int holderId) { return chests().getUserChestInfoModelsVector().at(size_t(holderId)); }

void pay(int diamonds, const char* reason) {
    if (diamonds > 0) GameDataBaseManager::getInstance()->addDaimond_network(-diamonds, reason, nullptr);
}

void emptySlot(UserChestInfoModel& slot) {
    // Has to be asked before the slot is emptied, which resets the state. Opening a locked chest
    // must leave the notification alone, as it belongs to another chest that may be unlocking.
    if (slot.getChestOpenStateWhenHasChest() == UserChestInfoModel::Unlocking) {
        OpenChestEventManager::removeLocalNotification();
    }
    chests().openUnlockedChestWithModel(slot);
}

// Blocks further requests for the slot until the returned callback runs.
Done blockSlot(int holderId, const Done& done) {
    slotOf(holderId).isRequestPending = true;
    return [=](bool succeeded) {
        slotOf(holderId).isRequestPending = false;
        done(succeeded);
    };
}

void open(const UserChestInfoModel& chest, int price, const Done& done) {
    ADSdk::getInstance()->trackGameEvent("chest_open", {{"count", 1}});
    const int holderId = chest.holderId;
    // blockSlot() runs here, before anything is sent. Price, chest and awards below go out while
    // the batch exists, and their common result decides whether the slot is emptied.
    const Batch batch("openChest_network", [holderId, onAnswer = blockSlot(holderId, done)](bool succeeded) {
        if (succeeded) emptySlot(slotOf(holderId));
        onAnswer(succeeded);
    });
    pay(price, "openChest");
    const std::string name = "_e" + std::to_string(holderId) + "_" + std::to_string(chest.chestId);
    Sender::sendMsg_openChestAtMenuChestScene(name, holderId, NetModelSpace::ChestHolder::Open, nullptr);
    ChestAwardDistributer::distributeAwards_network(chest.chestId, chest.rankLvl);
}

void speedUp(int holderId, const Done& done) {
    ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "chest_ad"}, {"count", 1}});
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().chestVideoEvent);
    constexpr const char* counter = "countOfWatchedVideosAtChestScene";
    KeyValueStore::set(counter, KeyValueStore::getInt(counter) + 1);

    // Worked out once, so that the server and the stored slot move by the same number of seconds.
    const int seconds = ChestSlotOperations::getSecondsForVideo(slotOf(holderId).getLeftedTimeInSecondsToUnlock());
    Sender::sendMsg_speedOpenChest("openNowWithWatchVideo", holderId, seconds, [=](bool succeeded, const auto& reply) {
        const bool isShortened = succeeded && reply.status;
        if (isShortened) chests().speedUpUnlocking(slotOf(holderId), seconds);
        done(isShortened);
    });
}

}  // namespace

// ---- Unlocking, one chest at a time

void ChestSlotOperations::startToUnlockChest_network(int holderId, Done done) {
    const UserChestInfoModel& chest = slotOf(holderId);
    // startOpenTime is checked directly because the state Locked also covers an empty slot.
    const bool isLocked = chest.isHoldingChest() && chest.startOpenTime == 0;
    if (!isLocked || chest.isRequestPending || chests().getUnlockingModel()) return done(false);
    // Comes after all the checks: an early return from here on would leave the slot blocked.
    const Done onAnswer = blockSlot(holderId, done);
    Sender::sendMsg_startUnlockChest("unlock", holderId, [=](bool succeeded, const auto& reply) {
        if (succeeded) {
            // The timer needs this first: without a start time its next tick would find no
            // unlocking chest and stop.
            slotOf(holderId).startOpenTime = reply.startOpenTime;
            chests().getTimer().startToUnlockChestWithModel_network(slotOf(holderId));
        }
        onAnswer(succeeded);
    });
}

// Half of the remaining time, but at least 30 minutes: 10800 seconds left give 5400, while 2400
// give 1800 instead of 1200. With less than 1800 left the chest becomes ready, as the remaining
// time stops at 0.
int ChestSlotOperations::getSecondsForVideo(int secondsLeft) { return std::max(secondsLeft / 2, 1800); }

bool ChestSlotOperations::hasVideo() { return ADSdk::getInstance()->hasVideo(videoPage); }

void ChestSlotOperations::openNowWithWatchVideo(int holderId, Done done) {
    if (!hasVideo()) return done(false);
    ADSdk::getInstance()->playVideoWithCallBack(
        [=](bool isWatched) { isWatched ? speedUp(holderId, done) : done(false); }, videoPage);
}

// ---- Opening

void ChestSlotOperations::openChest_network(int holderId, Done done) {
    const UserChestInfoModel& chest = slotOf(holderId);
    if (chest.getChestOpenStateWhenHasChest() != UserChestInfoModel::Ready || chest.isRequestPending)
        return done(false);
    open(chest, 0, done);
}

void ChestSlotOperations::openNowWithDiamonds_network(int holderId, Done done) {
    const UserChestInfoModel& chest = slotOf(holderId);
    if (!chest.isHoldingChest() || chest.isRequestPending) return done(false);
    // Also works for a chest whose unlocking hasn't begun, at the full price. Taken once, so the
    // amount checked is the amount paid.
    const int price = chest.openNowNeededDiamonsCount();
    if (!IapNewSystemUtil::canPayDiamonds(price)) return done(false);
    ADSdk::getInstance()->trackGameEvent("chest_open_gem", {{"count", 1}, {"cost", -price}});
    open(chest, price, done);
}

// ---- Buying a slot

void ChestSlotOperations::unlockChestSlot_network(int holderId, Done done) {
    const UserChestInfoModel& slot = slotOf(holderId);
    if (slot.isUnlocked || slot.isRequestPending) return done(false);
    if (!IapNewSystemUtil::canPayDiamonds(slot.diamondNum)) return done(false);
    const Done onAnswer = blockSlot(holderId, done);
    const Batch batch("unlockChestSlot_network");
    pay(slot.diamondNum, "chestslot");
    Sender::sendMsg_unlockChestSlot("unlock_slot", holderId, [=](bool succeeded, const auto& reply) {
        const bool isBought = succeeded && reply.status;
        if (isBought) chests().unlockChestSlot(holderId);
        onAnswer(isBought);
    });
}
