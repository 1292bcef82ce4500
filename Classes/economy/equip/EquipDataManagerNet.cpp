// The part of EquipDataManager that talks to the server.

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Events.h"

using Sender = SocketSendMsgUtils_EquipsAndSkillsNew;

// On failure the collections stay as they were. `done` may be empty.
void EquipDataManager::initNetworkData_network(Done done) {
    Sender::sendMsg_getAll("EquipDataManager",
                           [this, done](bool succeeded, const NetModelSpace::UserEquipsAndSkills& all) {
                               if (succeeded) initNetworkData_raw(all);
                               if (done) done(succeeded);
                           });
}

void EquipDataManager::initNetworkData_raw(const NetModelSpace::UserEquipsAndSkills& all) {
    collections[EQUIP_HEAD].fillNetworkData(all.userEquipHeads.ms);
    collections[EQUIP_BODY].fillNetworkData(all.userEquipBodys.ms);
    collections[EQUIP_FOOT].fillNetworkData(all.userEquipFoots.ms);
    collections[EQUIP_RACKET].fillNetworkData(all.userEquipRackets.ms);
    collections[EQUIP_SUIT].fillNetworkData(all.userEquipSuits.ms);
}

// ---- Changes

void EquipDataManager::distributeEquipPieces_network(const Equip_abstract* equip, int count, OnGiven done,
                                                     ResourceDisplayModel display, bool wearNow) {
    const EN_EQUIP_TYPE type = equip->info.type;
    // Starts from the newest row so that gifts in quick succession add up. With 5 pieces confirmed
    // and 3 more under way, a count of 2 gives a row of 10 and not 7.
    UserEquip row = getNewest(equip);
    // Has to come before the pieces are added, because it is given the number of pieces from
    // before the gift.
    const ResourceItemData item = ResourceItemDataFactory::createModel_equips(count, row.pieces, type, row.index);
    row.pieces += count;
    // Makes a first piece owned but leaves a worn item worn.
    row.useState = std::max<int>(row.useState, UserEquip::Owned);
    // Only an item that the player never had becomes new. More pieces of a known one don't bring
    // the mark back.
    if (row.actState == ACT_NEVER_HAD) row.actState = ACT_NEW;

    const auto onConfirmed = [=, this](bool succeeded) {
        if (succeeded) lastGained = equip;
        if (succeeded && display.isShown && count > 0)
            ResourceDisplayManager::getInstance()->addRewardsToShow_delayTime(item, display.onClose);
        if (done) done(succeeded, succeeded ? item : ResourceItemData());
    };
    // wear() includes the row with the added pieces, so gift and change of clothes go out as one
    // message.
    send("distributeEquipPieces", wearNow ? wear(type, row) : Rows{{type, row}}, onConfirmed);
}

void EquipDataManager::wearEquip_network(const Equip_abstract* equip, Done done) {
    const UserEquip current = getNewest(equip);
    // The first item can be put on without being owned, because it stands for wearing nothing.
    const bool canWear = current.useState >= UserEquip::Owned || equip->index == 0;
    if (canWear) return send("wearEquip", wear(equip->info.type, current), done);
    if (done) done(false);
}

void EquipDataManager::unwearEquip_network(const Equip_abstract* equip, Done done) {
    const EN_EQUIP_TYPE type = equip->info.type;
    // Only the type of `equip` matters. Putting on the default item makes wear() take off whatever
    // is worn, so something of the type stays worn.
    send("unwearEquip", wear(type, getNewest(getEquipsCollection(type)->getDefaultInit())), done);
}

// Applied at once, without waiting for the server.
void EquipDataManager::setSeen_network(const Equip_abstract* equip) {
    if (equip->actState != ACT_NEW) return;
    UserEquip seen = *equip;
    seen.actState = ACT_SEEN;
    collections[size_t(equip->info.type)].apply(seen);
    // Sends the newest row instead of `seen`, so that pieces or levels still under way aren't
    // overwritten with older values. The mark has to be applied first, because getNewest takes it
    // from `equip`.
    Sender::sendMsg_updateState_raw("seeEquip", {{equip->info.type, getNewest(equip)}}, nullptr);
    Events::In().dispatch(changedEvent);
}

void EquipDataManager::upgradeEquip_network(const Equip_abstract* equip, Done done) {
    Equip_abstract next = *equip;
    // Replaces just the player's part of the copy. The item's own data stays, so the checks and
    // costs below are worked out for the newest row.
    static_cast<UserEquip&>(next) = getNewest(equip);
    if (!next.isPiecesEnoughToUpgrade()) {
        if (done) done(false);
        return;
    }
    // Both costs belong to the current level and have to be read before it is raised. With 12
    // pieces and a cost of 10, 2 pieces remain.
    const int coins = next.getUpgradeCoin();
    next.pieces -= next.getUpgradePiece();
    ++next.level;

    // Keeps the coins and the new level in one batch, so that they succeed or fail together.
    const Batch batch("upgradeEquip_network");
    GameDataBaseManager::getInstance()->addCoin_network(-coins, "upgradeEquip", nullptr);
    send("upgradeEquip", {{equip->info.type, next}}, done);
}

// ---- Rows

UserEquip EquipDataManager::getNewest(const Equip_abstract* equip) const {
    UserEquip row = pending.get({equip->info.type, equip->index}, *equip);
    // setSeen_network changes the collection without adding to `pending`, so a pending row may
    // still carry the older mark. The higher value wins, which keeps a seen item from turning new
    // again.
    row.actState = std::max(row.actState, equip->actState);
    return row;
}

EquipDataManager::Rows EquipDataManager::wear(EN_EQUIP_TYPE type, UserEquip equip) const {
    Rows rows;
    const EquipsCollection& collection = *getEquipsCollection(type);
    // Stops at the first index without an item, so the indices of a collection have to run from 0
    // without gaps.
    for (int index = 0; const Equip_abstract* other = collection.getEquip(index); ++index) {
        UserEquip row = getNewest(other);
        // Looks at the newest rows, so an item whose wearing isn't confirmed yet is taken off too.
        if (index == equip.index || row.useState < UserEquip::Worn) continue;
        row.useState = UserEquip::Owned;
        rows.push_back({type, row});
    }
    equip.useState = UserEquip::Worn;
    rows.push_back({type, equip});
    return rows;
}

void EquipDataManager::send(const std::string& name, const Rows& rows, const Done& done) {
    std::vector<int> tickets;
    // Added before sending, so that a change made while this one is under way builds on it.
    // tickets[i] belongs to rows[i], and the callback relies on that order.
    for (const auto& [type, equip] : rows) tickets.push_back(pending.add({type, equip.index}, equip));

    const Batch batch(name + "_network", [this, rows, tickets, done](bool confirmed) {
        for (size_t i = 0; i < rows.size(); ++i) {
            if (confirmed) collections[size_t(rows[i].type)].apply(rows[i].equip);
            // Removed after a failure as well: the collection then keeps its confirmed state, and
            // later changes no longer build on the lost one. The ticket singles out this entry
            // among several for the same item.
            pending.remove({rows[i].type, rows[i].equip.index}, tickets[i]);
        }
        if (confirmed) Events::In().dispatch(changedEvent);
        if (done) done(confirmed);
    });
    Sender::sendMsg_updateState_raw(name, rows, nullptr);
}
