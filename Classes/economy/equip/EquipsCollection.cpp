/*
 * Holds the items of one type in a vector in which an item's position is its index. The
 * constructor reads the config data, fillNetworkData lays the player's state over it, and apply
 * later replaces the state of single items. After construction the vector neither grows nor
 * shrinks, so the pointers handed out stay valid as long as the collection lives.
 */
#include "economy/equip/EquipsCollection.h"

#include <algorithm>
#include <ranges>
#include <tuple>

#include "economy/GameDataBaseManager.h"
#include "kit/Log.h"

namespace {

EquipStatic read(EN_EQUIP_TYPE type, const SqliteRows& row) {
    const std::string name = row.getText("sName");
    // The model name ends before the first "_" or "|"; a name with neither is kept whole. Clamping
    // turns a quality outside of the known range into the nearest known one.
    return {.type = type,
            .rawName = name,
            .modelName = name.substr(0, name.find_first_of("_|")),
            .quality = EN_QUALITY_TYPE(std::clamp(row.getInt("iQuality"), int(QUALITY_GREY), int(QUALITY_ORANGE))),
            .propertyType = EN_PROPERTY_TYPE(row.getInt("PropertyType")),
            .propertyValue = row.getInt("PropertyValue"),
            .propertyDelta = row.getInt("PropertyDelta"),
            .resourceId = row.getInt("RID")};
}

// The worn item comes first, then owned ones from the highest quality down, then the rest from the lowest up.
bool isShownBefore(const Equip_abstract* a, const Equip_abstract* b) {
    const auto rank = [](const Equip_abstract* equip) {
        const int worth = equip->info.isChampion() ? QUALITY_ORANGE + 1 : equip->info.quality;
        // Tuples compare from left to right and false sorts before true, hence the negations. The
        // negated worth puts the best owned item first, while unowned ones start with the lowest.
        return std::tuple(!equip->isWorn(), !equip->isOwned(), equip->isOwned() ? -worth : worth);
    };
    return rank(a) < rank(b);
}

}  // namespace

EquipsCollection::EquipsCollection(EN_EQUIP_TYPE type) {
    // The order by iID decides each item's index, by which the server's rows refer to items.
    // Another order would give the player's state to the wrong items.
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery(
        "SELECT * FROM EquipInfo WHERE EquipType = ? ORDER BY iID", {int64_t(type)});
    for (; !rows.atEnd(); rows.next()) {
        Equip_abstract& equip = equips.emplace_back();
        equip.index = int(equips.size()) - 1;
        equip.info = read(type, rows);
    }
    // getDefaultInit and getWorn rely on a first item, so an empty result gets a placeholder.
    if (!equips.empty()) return;
    Log::error("the config database has no equipment of type %d", type);
    equips.emplace_back().info.type = type;
}

void EquipsCollection::fillNetworkData(const std::vector<std::vector<int>>& rows) {
    // Resets the player's state but keeps the index. Only the UserEquip base is assigned, so the
    // config data in `info` survives.
    for (Equip_abstract& equip : equips) static_cast<UserEquip&>(equip) = {.index = equip.index};
    for (const std::vector<int>& row : rows) {
        // A row holds index, level, pieces, use state and act state. Short rows and unknown
        // indices are skipped; if an index comes twice, the later row wins.
        if (row.size() < 5 || row[0] < 0 || size_t(row[0]) >= equips.size()) continue;
        Equip_abstract& equip = equips[size_t(row[0])];
        // The limit depends on the type: a level of 5 becomes 0 for headwear.
        equip.level = std::clamp(row[1], 0, equip.getMaxLevel());
        equip.pieces = std::max(0, row[2]);
        equip.useState = row[3];
        equip.actState = row[4];
    }
}

void EquipsCollection::apply(const UserEquip& changed) {
    Equip_abstract& equip = equips[size_t(changed.index)];
    // Must be computed before the assignment overwrites the old state. The larger of the two
    // values wins.
    const int actState = std::max(equip.actState, changed.actState);
    static_cast<UserEquip&>(equip) = changed;
    equip.actState = actState;
}

const Equip_abstract* EquipsCollection::getEquip(int index) const {
    return index >= 0 && size_t(index) < equips.size() ? &equips[size_t(index)] : nullptr;
}

const Equip_abstract* EquipsCollection::getWorn() const {
    // Searches from the back, so if several items are marked as worn, the one with the highest
    // index counts.
    const auto worn = std::ranges::find_if(equips | std::views::reverse, &Equip_abstract::isWorn);
    return worn == equips.rend() ? getDefaultInit() : &*worn;
}

std::vector<const Equip_abstract*> EquipsCollection::getDisplayList() const {
    std::vector<const Equip_abstract*> shown;
    for (const Equip_abstract& equip : equips | std::views::drop(1)) shown.push_back(&equip);
    // Stable, so items of equal rank keep the order of their indices.
    std::ranges::stable_sort(shown, isShownBefore);
    return shown;
}

int EquipsCollection::getCountOfActState() const {
    return int(std::ranges::count(equips, int(ACT_NEW), &Equip_abstract::actState));
}

int EquipsCollection::getCountOfUpgradeState() const {
    return int(std::ranges::count_if(equips | std::views::drop(1), &Equip_abstract::isPiecesEnoughToUpgrade));
}
