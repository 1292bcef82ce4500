#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/S2CRoles.h"
#include "NetSystem/connection/PendingWrites.h"
#include "economy/ResourceDisplayModel.h"
#include "economy/equip/EquipsCollection.h"

class Skeleton;
struct ResourceItemData;

struct UpgradeCost {
    int coins = 0;
    int pieces = 0;
};

// All equipment, with the player's state of each item. Changes are sent to the server and applied once it has confirmed
// them; then changedEvent is dispatched.
class EquipDataManager {
public:
    using Done = std::function<void(bool succeeded)>;
    using OnGiven = std::function<void(bool succeeded, const ResourceItemData& pieces)>;

    static constexpr const char* changedEvent = "Event_equipsChanged";

    // The config database has to be open.
    static EquipDataManager* getInstance();
    EquipDataManager();

    // Fetches the player's equipment at the start of a session.
    void initNetworkData_network(Done done);
    void initNetworkData_raw(const NetModelSpace::UserEquipsAndSkills& all);

    // ---- Lookup; null when there is no such item
    const EquipsCollection* getEquipsCollection(EN_EQUIP_TYPE type) const;
    const Equip_abstract* getEquipPtr(EN_EQUIP_TYPE type, int index) const;
    // The cost of the upgrade from this level to the next.
    UpgradeCost getUpgradeData(int level, EN_QUALITY_TYPE quality) const;

    // ---- For badges
    // The number of new items.
    int getTotalCountOfActState() const;
    // The number of items with enough pieces for an upgrade.
    int getTotalCountOfUpgradeState() const;

    // ---- Properties in a match
    int getPlayerEquipProperty(EN_PROPERTY_TYPE property) const { return getEquipProperty(property, getWornEquips()); }
    // For any player who wears these items, indexed by type. Unknown ones add nothing.
    int getEquipProperty(EN_PROPERTY_TYPE property, const std::vector<C2SEquipData>& worn) const;
    // What the player wears, in the form that is sent to other players.
    std::vector<C2SEquipData> getWornEquips() const;

    // ---- Items for rewards; null when none fits
    // Random clothes, shoes or racket, if possible one that still needs pieces.
    const Equip_abstract* getEquipPtrWithQuality(EN_QUALITY_TYPE quality, bool ownedOnlyWhenOrange) const;
    // The item of this type with the fewest pieces. Null unless there are at least two to choose from.
    const Equip_abstract* getOneEquipPtrWithQuality_minAndNotMaxPieces(EN_QUALITY_TYPE quality,
                                                                       EN_EQUIP_TYPE type) const;
    std::vector<const Equip_abstract*> getAllUnlockedOrangeRacket() const;

    // ---- The tab that the equipment screen opens with
    // The type of the item gained last, or else of any new item, or EQUIP_NONE. Forgets the item gained last.
    EN_EQUIP_TYPE getEquipTypeToGuideAndSetNull();

    // ---- Changes. They join an open batch.
    // Adds pieces of an item. The first one makes the player its owner. `done` gets the pieces as a reward.
    void distributeEquipPieces_network(const Equip_abstract* equip, int count, OnGiven done,
                                       ResourceDisplayModel display = {}, bool wearNow = false);
    void wearEquip_network(const Equip_abstract* equip, Done done);
    // Wears the first item of the type instead, which stands for wearing nothing.
    void unwearEquip_network(const Equip_abstract* equip, Done done);
    // Removes the mark of a new item, without waiting for the server.
    void setSeen_network(const Equip_abstract* equip);
    // Raises the level by one, for pieces and coins.
    void upgradeEquip_network(const Equip_abstract* equip, Done done);

    // ---- On a figure
    static void makeSpineWearing(Skeleton* skeleton, const S2CRoles& role);
    static void wearSelf(Skeleton* skeleton);
    // The player's own looks with this item tried on. wearSelf takes it off again.
    static void tryEquip(Skeleton* skeleton, const Equip_abstract* equip);
    // Name, looks and equipment of the signed-in player.
    static S2CRoles getSelf();

private:
    using Key = std::pair<EN_EQUIP_TYPE, int>;
    using Rows = std::vector<UserEquipSkillWithType>;

    // The item's state with all changes that the server hasn't confirmed yet. The next change builds on it.
    UserEquip getNewest(const Equip_abstract* equip) const;
    // The rows that put the item on and take off the one worn before.
    Rows wear(EN_EQUIP_TYPE type, UserEquip equip) const;
    void send(const std::string& name, const Rows& rows, const Done& done);

    std::array<EquipsCollection, EQUIP_SUIT + 1> collections;
    std::map<std::pair<int, EN_QUALITY_TYPE>, UpgradeCost> upgradeCosts;
    PendingWrites<Key, UserEquip> pending;
    const Equip_abstract* lastGained = nullptr;
};
