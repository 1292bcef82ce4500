/*
 * Sends the commands for the chest slots, from inserting a chest through starting, shortening and
 * finishing its unlocking to opening it. Most of them fill a small parameter model and hand the
 * reply straight to the caller. Opening a chest differs: the caller's callback runs inside a
 * batch.
 */
#include "NetSystem/senders/SocketSendMsgUtils_openChestSystem.h"

#include "NetSystem/connection/Batch.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_openChestSystem;

namespace {

// Commands that need only the slot leave out the type, which is then the enum's zero value.
ChestHolder slot(int holderId, ChestHolder::EN_OPEN_CHEST_TYPE type = {}) {
    ChestHolder slot;
    slot.holderId = holderId;
    slot.openChestType = type;
    return slot;
}

}  // namespace

void Sender::sendMsg_openChestAtMenuChestScene(const std::string& name, int holderId,
                                               ChestHolder::EN_OPEN_CHEST_TYPE openChestType, Done<OpenChest> done) {
    ask<OpenChest>("302", name, slot(holderId, openChestType), {[done](bool succeeded, const OpenChest& chest) {
                       if (!done) return;
                       // Returns before the batch is created, so a failed request opens none.
                       if (!succeeded) return done(false, chest);
                       // One transaction for all rewards that the callback grants.
                       const Batch batch("openChestAtMenuChestScene_TROPHY");
                       // The batch lives until this lambda ends. Only what `done` does before it
                       // returns falls within that time; rewards granted from a later callback
                       // don't.
                       done(true, chest);
                   }});
}

void Sender::sendMsg_insertChest(const std::string& name, int chestId, int rankLvl, Done<UserChestInfoModel> done) {
    InsertChestParameter chest;
    chest.chestId = chestId;
    chest.rankLvl = rankLvl;
    ask<UserChestInfoModel>("303", name, chest, std::move(done));
}

void Sender::sendMsg_startUnlockChest(const std::string& name, int holderId, Done<UserChestInfoModel> done) {
    ask<UserChestInfoModel>("304", name, slot(holderId), std::move(done));
}

void Sender::sendMsg_speedOpenChest(const std::string& name, int holderId, int tSeconds, Done<SpeedOpenChest> done) {
    SpeedOpenChestParameter speedUp;
    speedUp.holderId = holderId;
    speedUp.tSeconds = tSeconds;
    ask<SpeedOpenChest>("307", name, speedUp, std::move(done));
}

void Sender::sendMsg_unlockChestSlot(const std::string& name, int holderId, Done<UnlockChestSlot> done) {
    ask<UnlockChestSlot>("305", name, slot(holderId), std::move(done));
}

// Unwraps the list from the reply model, so callers needn't know Data_userChestInfoModels. `done`
// also runs after a failure and must check `succeeded` before it relies on the list.
void Sender::sendMsg_getUserChestInfoModelsArray(const std::string& name, Done<std::vector<UserChestInfoModel>> done) {
    ask<Data_userChestInfoModels>("306", name, EmptyModel(),
                                  {[done](bool succeeded, const Data_userChestInfoModels& reply) {
                                      if (done) done(succeeded, reply.userChestInfoModels);
                                  }});
}
