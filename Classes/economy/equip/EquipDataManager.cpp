/*
 * Looks up equipment and its upgrade costs, counts items for badges, sums up match properties and
 * picks items for rewards. The constructor creates one collection per type and reads the costs
 * from the config database. The network part of the class fills the collections and applies
 * changes to them. The functions here read the collections directly, so changes that still wait in
 * `pending` don't show in their results. The position of a collection is the value of its type,
 * which the lookups and the guide depend on.
 */
#include "economy/equip/EquipDataManager.h"

#include <algorithm>
#include <utility>

#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr EN_EQUIP_TYPE upgradableTypes[] = {EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET};

// Filters a copy of the display list, so erasing here and in the callers leaves the collection as
// it is.
std::vector<const Equip_abstract*> ofQuality(const EquipsCollection& collection, EN_QUALITY_TYPE quality) {
    std::vector<const Equip_abstract*> found = collection.getDisplayList();
    std::erase_if(found, [=](const Equip_abstract* equip) { return equip->info.quality != quality; });
    return found;
}

}  // namespace

EquipDataManager* EquipDataManager::getInstance() { return &ofSession<EquipDataManager>(); }

// The collections have to stand in the order of EN_EQUIP_TYPE, because getEquipsCollection uses
// the type as the index.
EquipDataManager::EquipDataManager()
    : collections{EquipsCollection(EQUIP_HEAD), EquipsCollection(EQUIP_BODY), EquipsCollection(EQUIP_FOOT),
                  EquipsCollection(EQUIP_RACKET), EquipsCollection(EQUIP_SUIT)} {
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM EquipUpgrade");
    for (; !rows.atEnd(); rows.next()) {
        for (const EN_QUALITY_TYPE quality : {QUALITY_GREEN, QUALITY_BLUE, QUALITY_PURPLE, QUALITY_ORANGE}) {
            // The columns are named after the number of the quality: the value 2 reads iCoin2 and
            // iPiece2. Qualities outside the list above get no entry.
            const std::string column = std::to_string(quality);
            upgradeCosts[{rows.getInt("iLevel"), quality}] = {rows.getInt("iCoin" + column),
                                                              rows.getInt("iPiece" + column)};
        }
    }
}

// ---- Lookup

const EquipsCollection* EquipDataManager::getEquipsCollection(EN_EQUIP_TYPE type) const {
    return type >= 0 && size_t(type) < collections.size() ? &collections[size_t(type)] : nullptr;
}

const Equip_abstract* EquipDataManager::getEquipPtr(EN_EQUIP_TYPE type, int index) const {
    const EquipsCollection* collection = getEquipsCollection(type);
    return collection ? collection->getEquip(index) : nullptr;
}

UpgradeCost EquipDataManager::getUpgradeData(int level, EN_QUALITY_TYPE quality) const {
    const auto found = upgradeCosts.find({level, quality});
    // A missing entry costs 0 coins and 0 pieces, so the result alone doesn't tell whether there
    // is such an upgrade.
    return found == upgradeCosts.end() ? UpgradeCost() : found->second;
}

int EquipDataManager::getTotalCountOfActState() const {
    int count = 0;
    for (const EquipsCollection& collection : collections) count += collection.getCountOfActState();
    return count;
}

int EquipDataManager::getTotalCountOfUpgradeState() const {
    int count = 0;
    for (const EquipsCollection& collection : collections) count += collection.getCountOfUpgradeState();
    return count;
}

// ---- Properties

// The racket adds to precision, clothes to stamina, shoes to speed; headwear and suits add to all three.
int EquipDataManager::getEquipProperty(EN_PROPERTY_TYPE property, const std::vector<C2SEquipData>& worn) const {
    // Both arrays below are indexed by the distance from PROPERTY_HIT, so other properties have to
    // be turned away first.
    if (property < PROPERTY_HIT || property > PROPERTY_SPEED) return 0;
    constexpr int baseValues[] = {8, 9, 10};
    constexpr EN_EQUIP_TYPE mainTypes[] = {EQUIP_RACKET, EQUIP_BODY, EQUIP_FOOT};

    // For PROPERTY_HIT the sum starts at 8 and takes in headwear, suit and racket. If these are
    // worth 2, 0 and 5 at their levels, the result is 15.
    int value = baseValues[property - PROPERTY_HIT];
    for (const EN_EQUIP_TYPE type : {EQUIP_HEAD, EQUIP_SUIT, mainTypes[property - PROPERTY_HIT]}) {
        // A list that is too short for the type gives a default entry instead of a read past its
        // end.
        const C2SEquipData piece = size_t(type) < worn.size() ? worn[size_t(type)] : C2SEquipData();
        const Equip_abstract* equip = getEquipPtr(type, piece.equipId);
        if (equip) value += equip->getLevelPropertyValue(piece.equipLvl);
    }
    return value;
}

std::vector<C2SEquipData> EquipDataManager::getWornEquips() const {
    std::vector<C2SEquipData> worn;
    for (const EquipsCollection& collection : collections) {
        // Needs a worn item in each collection, since the pointer is used unchecked. The order of
        // the result is that of the types, as getEquipProperty expects.
        const Equip_abstract* equip = collection.getWorn();
        worn.push_back({equip->index, equip->level});
    }
    return worn;
}

// ---- For rewards

const Equip_abstract* EquipDataManager::getEquipPtrWithQuality(EN_QUALITY_TYPE quality,
                                                               bool ownedOnlyWhenOrange) const {
    const int first = CommonUtils::getRandomInt(0, int(std::size(upgradableTypes)) - 1);
    // The first round leaves out items that have all their pieces. They are considered only when
    // none of the three types has an incomplete item to offer.
    for (const bool includeComplete : {false, true}) {
        for (size_t i = 0; i < std::size(upgradableTypes); ++i) {
            // Goes round all types from a random start: with first = 2 the order is racket,
            // clothes, shoes.
            const EN_EQUIP_TYPE type = upgradableTypes[(size_t(first) + i) % std::size(upgradableTypes)];
            std::vector<const Equip_abstract*> found = ofQuality(*getEquipsCollection(type), quality);
            std::erase_if(found, [&](const Equip_abstract* equip) {
                // This limit holds in both rounds, so an orange request can end with null if the
                // player owns no orange item.
                const bool isMissing = quality == QUALITY_ORANGE && ownedOnlyWhenOrange && !equip->isOwned();
                return isMissing || (!includeComplete && equip->isMaxCountPiece());
            });
            if (!found.empty()) return found[size_t(CommonUtils::getRandomInt(0, int(found.size()) - 1))];
        }
    }
    return nullptr;
}

const Equip_abstract* EquipDataManager::getOneEquipPtrWithQuality_minAndNotMaxPieces(EN_QUALITY_TYPE quality,
                                                                                     EN_EQUIP_TYPE type) const {
    const EquipsCollection* collection = getEquipsCollection(type);
    if (!collection) return nullptr;
    const std::vector<const Equip_abstract*> all = ofQuality(*collection, quality);
    std::vector<const Equip_abstract*> found = all;
    std::erase_if(found, [](const Equip_abstract* equip) { return equip->isMaxCountPiece(); });
    // Complete items are used only if there are no others. With two complete items and a single
    // incomplete one, `found` keeps just that one and the result is null.
    if (found.empty()) found = all;
    return found.size() < 2 ? nullptr : *std::ranges::min_element(found, {}, &Equip_abstract::pieces);
}

std::vector<const Equip_abstract*> EquipDataManager::getAllUnlockedOrangeRacket() const {
    std::vector<const Equip_abstract*> rackets = ofQuality(*getEquipsCollection(EQUIP_RACKET), QUALITY_ORANGE);
    std::erase_if(rackets, [](const Equip_abstract* racket) { return !racket->isOwned(); });
    return rackets;
}

EN_EQUIP_TYPE EquipDataManager::getEquipTypeToGuideAndSetNull() {
    // The exchange clears the item, so the next call goes on to the search for new items below.
    if (const Equip_abstract* guided = std::exchange(lastGained, nullptr)) return guided->info.type;
    // The count serves as the condition: the first type in enum order with a count other than 0 is
    // found.
    const auto collection = std::ranges::find_if(collections, &EquipsCollection::getCountOfActState);
    return collection == collections.end() ? EQUIP_NONE : EN_EQUIP_TYPE(collection - collections.begin());
}
