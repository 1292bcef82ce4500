#pragma once

#include <vector>

#include "economy/equip/Equip_abstract.h"

// All equipment of one kind, whether the player has it or not. The first piece stands for wearing nothing.
class EquipsCollection {
public:
    // From the config database.
    explicit EquipsCollection(EN_EQUIP_TYPE type);
    // What the player has, as the server tells it; he has nothing of what it doesn't name.
    void fillNetworkData(const std::vector<std::vector<int>>& rows);

    // Null when there is none.
    const Equip_abstract* getEquip(int index) const;
    // Never null.
    const Equip_abstract* getWorn() const;
    const Equip_abstract* getDefaultInit() const { return &equips.front(); }
    // Everything but the first piece: what is worn, what one has, what one could have.
    std::vector<const Equip_abstract*> getDisplayList() const;

    // What the server has confirmed. What the player has seen meanwhile stays seen.
    void take(const UserEquip& confirmed);

    // Pieces with something to look at: new ones, and those that can be made better.
    int getCountOfActState() const;
    int getCountOfUpgradeState() const;

private:
    std::vector<Equip_abstract> equips;  // by index
};
