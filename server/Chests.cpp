#include "NetSystem/NetModels/Chests.h"
#include "server/Commands.h"

// The server stores which chest is in which slot, and when its unlocking started. The game knows contents and unlock
// times.
namespace server {

using namespace NetModelSpace;

namespace {

// The player's slots while a command changes them.
struct Slots {
    explicit Slots(Call& call) : call(call), all(call.world.get<Data_userChestInfoModels>(call.player, "chests")) {}

    UserChestInfoModel& operator[](int holderId) {
        if (holderId < 0 || holderId >= int(all.userChestInfoModels.size())) throw Refusal{InvalidRequest};
        return all.userChestInfoModels[holderId];
    }
    UserChestInfoModel& withChest(int holderId) {
        UserChestInfoModel& slot = (*this)[holderId];
        if (!slot.isUnlocked) throw Refusal{SlotLocked};
        if (!slot.hasChest) throw Refusal{SlotEmpty};
        return slot;
    }
    void save() const { call.world.set(call.player, "chests", all); }

    Call& call;
    Data_userChestInfoModels all;
};

// The last slot is filled first: the game only gives chests while one of the others is free, and would never fill it.
UserChestInfoModel& freeSlot(Slots& slots) {
    for (const int holderId : {4, 0, 1, 2, 3}) {
        UserChestInfoModel& slot = slots[holderId];
        if (slot.isUnlocked && !slot.hasChest) return slot;
    }
    throw Refusal{NoFreeSlot};
}

Data_userChestInfoModels listChests(Call& call) { return Slots(call).all; }

// Price and content are other elements of the same batch.
OpenChest openChest(Call& call, const ChestHolder& request) {
    Slots slots(call);
    UserChestInfoModel& slot = slots.withChest(request.holderId);
    slot.hasChest = false;
    slot.chestId = slot.startOpenTime = 0;
    slots.save();
    return {};
}

// Only the game knows the contents.
OpenChest openChestById(Call&, const OpenChestParameter&) { return {}; }

UserChestInfoModel insertChest(Call& call, const InsertChestParameter& chest) {
    if (chest.chestId < 1) throw Refusal{UnknownChest};
    Slots slots(call);
    UserChestInfoModel& slot = freeSlot(slots);
    slot.hasChest = true;
    slot.chestId = chest.chestId;
    slot.rankLvl = chest.rankLvl;
    slot.startOpenTime = 0;
    slots.save();
    return slot;
}

UserChestInfoModel startUnlocking(Call& call, const ChestHolder& request) {
    Slots slots(call);
    UserChestInfoModel& slot = slots.withChest(request.holderId);
    if (slot.startOpenTime) return slot;
    slot.startOpenTime = call.world.now();
    slots.save();
    return slot;
}

// The payment is an earlier element of the batch, which a refusal rolls back.
UnlockChestSlot buySlot(Call& call, const ChestHolder& request) {
    Slots slots(call);
    UserChestInfoModel& slot = slots[request.holderId];
    if (slot.isUnlocked) throw Refusal{SlotBought};
    slot.isUnlocked = true;
    slots.save();
    return UnlockChestSlot(true);
}

SpeedOpenChest speedUp(Call& call, const SpeedOpenChestParameter& request) {
    Slots slots(call);
    UserChestInfoModel& slot = slots[request.holderId];
    if (!slot.startOpenTime || request.tSeconds < 0) return statusReply<SpeedOpenChest>(false);
    slot.startOpenTime = std::max(slot.startOpenTime - request.tSeconds, 1);
    slots.save();
    return statusReply<SpeedOpenChest>(true);
}

const Command chests[] = {{"301", openChestById},  {"302", openChest}, {command::insertChest, insertChest},
                          {"304", startUnlocking}, {"305", buySlot},   {"306", listChests},
                          {"307", speedUp}};

}  // namespace

}  // namespace server
