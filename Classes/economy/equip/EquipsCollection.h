#pragma once

#include <vector>

#include "economy/equip/Equip_abstract.h"

// All equipment of one type, owned or not. The first item stands for wearing nothing.
class EquipsCollection {
public:
    // From the config database.
    explicit EquipsCollection(EN_EQUIP_TYPE type);
    // The player's state of each item, from the server. Items that it doesn't list aren't owned.
    void fillNetworkData(const std::vector<std::vector<int>>& rows);

    // Null when there is none.
    const Equip_abstract* getEquip(int index) const;
    // Never null.
    const Equip_abstract* getWorn() const;
    const Equip_abstract* getDefaultInit() const { return &equips.front(); }
    // All items but the first, sorted: the worn one, owned ones, the rest.
    std::vector<const Equip_abstract*> getDisplayList() const;

    // Replaces the player's state of an item, but one that has been seen stays seen.
    void apply(const UserEquip& changed);

    // The number of new items.
    int getCountOfActState() const;
    // The number of items with enough pieces for an upgrade.
    int getCountOfUpgradeState() const;

private:
    std::vector<Equip_abstract> equips;  // by index
};
