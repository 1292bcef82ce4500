#pragma once

#include <functional>
#include <string>

#include "economy/ResourceDisplayModel.h"

struct Equip_abstract;

// Everything that can be given to a player. The config data have these numbers; what each of them is says
// RewardKinds.cpp.
enum class EN_RESOURCE_TYPE : int {
    None,
    Coins,
    Diamonds,
    EquipPieces,
    Chest,
    RankPoints,  // trophies
    PassStars,
    EnergyDrink,
    // In the config data alone: what exactly they are is drawn when the item is made.
    GreenPieces,
    BluePieces,
    PurplePieces,
    OrangePieces,
    RandomCoins,
    RandomDiamonds,
    LevelPass1,
    LevelPass2,
    LevelPass3,
    Ticket,
    SkinEquip,  // a piece of the suit of the skin event
    PkScore
};

// One reward, wherever it comes from. ResourceItemDataFactory makes them.
struct ResourceItemData {
    using Done = std::function<void(bool succeeded)>;

    ResourceItemData() = default;
    ResourceItemData(EN_RESOURCE_TYPE type, int amount) : resourceType(type), amount(amount) {}

    // Gives it to the player, and shows it to him once the server has confirmed it. Inside of an open batch it comes
    // with that one, or not at all. Trophies, stars and PK points are given by those who count them.
    // `doubling` counts for diamonds only.
    void distribute(Done done = nullptr, bool doubling = false) const;
    // The same for PK points as well, shown or not. `done` hears of coins, diamonds, drinks, points and pieces; the
    // server is told the reason.
    void give(const Done& done, const ResourceDisplayModel& display, const std::string& reason = "reward") const;
    // Where diamonds have a reason of their own.
    const char* getReason(const char* forCoins, const char* forDiamonds) const {
        return resourceType == EN_RESOURCE_TYPE::Diamonds ? forDiamonds : forCoins;
    }

    // Of what these are pieces; null for everything else.
    const Equip_abstract* getEquip() const;

    EN_RESOURCE_TYPE resourceType = EN_RESOURCE_TYPE::None;
    int amount = 0;
    // Pieces: of what, and how many of them the player had before.
    int equipType = 0;
    int equipIndex = 0;
    int piecesBefore = 0;
    int chestId = 0;
};
