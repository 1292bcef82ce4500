#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/S2CRoles.h"
#include "NetSystem/connection/SentValues.h"
#include "economy/ResourceDisplayModel.h"
#include "economy/equip/EquipsCollection.h"

class Skeleton;
struct ResourceItemData;

struct UpgradeCost {
    int coins = 0;
    int pieces = 0;
};

// All equipment, with what the player has of it. Every change goes to the server first and counts here once it is
// confirmed; then everybody who shows equipment hears changedEvent.
class EquipDataManager {
public:
    using Done = std::function<void(bool succeeded)>;
    using OnGiven = std::function<void(bool succeeded, const ResourceItemData& pieces)>;

    static constexpr const char* changedEvent = "Event_equipsChanged";

    // The config database has to be open.
    static EquipDataManager* getInstance();
    EquipDataManager();

    // Fetches what the player has, at the start of a session.
    void initNetworkData_network(Done done);
    void initNetworkData_raw(const NetModelSpace::UserEquipsAndSkills& all);

    // ---- Looking things up; null for what there isn't
    const EquipsCollection* getEquipsCollection(EN_EQUIP_TYPE type) const;
    const Equip_abstract* getEquipPtr(EN_EQUIP_TYPE type, int index) const;
    // For the step from this level to the next.
    UpgradeCost getUpgradeData(int level, EN_QUALITY_TYPE quality) const;
    // For badges: how many pieces are new, and how many can be made better.
    int getTotalCountOfActState() const;
    int getTotalCountOfUpgradeState() const;

    // ---- What equipment is worth in a match
    int getPlayerEquipProperty(EN_PROPERTY_TYPE property) const { return getEquipProperty(property, getWornEquips()); }
    // Of anybody who wears these, one of each kind. Unknown pieces help in nothing.
    int getEquipProperty(EN_PROPERTY_TYPE property, const std::vector<C2SEquipData>& worn) const;
    // What the player wears, as others are told.
    std::vector<C2SEquipData> getWornEquips() const;

    // ---- Something for a reward; null when nothing fits
    // Clothes, shoes or a racket, by chance, and if possible one that has use for more pieces.
    const Equip_abstract* getEquipPtrWithQuality(EN_QUALITY_TYPE quality, bool ownedOnlyWhenOrange) const;
    // Of one kind the one with the fewest pieces. There has to be a choice.
    const Equip_abstract* getOneEquipPtrWithQuality_minAndNotMaxPieces(EN_QUALITY_TYPE quality,
                                                                       EN_EQUIP_TYPE type) const;
    std::vector<const Equip_abstract*> getAllUnlockedOrangeRacket() const;

    // ---- What the equipment screen opens with: the newest piece, or else a kind with new ones, or EQUIP_NONE
    EN_EQUIP_TYPE getEquipTypeToGuideAndSetNull();

    // ---- Changes. Inside of an open batch they come with that one, or not at all.
    // Pieces are what rewards consist of; with the first one the equipment is the player's. `done` hears what he got.
    void distributeEquipPieces_network(const Equip_abstract* equip, int count, OnGiven done,
                                       ResourceDisplayModel display = {}, bool wearNow = false);
    void wearEquip_network(const Equip_abstract* equip, Done done);
    // Nothing of this kind is worn then.
    void unwearEquip_network(const Equip_abstract* equip, Done done);
    // The player has looked at a new piece.
    void setSeen_network(const Equip_abstract* equip);
    // One level more, for pieces and coins.
    void upgradeEquip_network(const Equip_abstract* equip, Done done);

    // ---- On a figure
    static void makeSpineWearing(Skeleton* skeleton, const S2CRoles& role);
    static void wearSelf(Skeleton* skeleton);
    // The player as he is, but with this piece. wearSelf takes it off again.
    static void tryEquip(Skeleton* skeleton, const Equip_abstract* equip);
    // The signed-in player: his name, his looks and what he wears.
    static S2CRoles getSelf();

private:
    using Key = std::pair<EN_EQUIP_TYPE, int>;
    using Rows = std::vector<UserEquipSkillWithType>;

    // With what is on its way and not yet confirmed: the next change starts from here.
    UserEquip getNewest(const Equip_abstract* equip) const;
    // Puts the piece on, and off what is worn in its place.
    Rows wear(EN_EQUIP_TYPE type, UserEquip equip) const;
    void send(const std::string& name, const Rows& rows, const Done& done);

    std::array<EquipsCollection, EQUIP_SUIT + 1> collections;
    std::map<std::pair<int, EN_QUALITY_TYPE>, UpgradeCost> upgradeCosts;
    SentValues<Key, UserEquip> sent;
    const Equip_abstract* newest = nullptr;
};
