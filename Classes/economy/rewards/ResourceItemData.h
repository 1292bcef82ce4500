#pragma once

#include <functional>
#include <string>

#include "economy/ResourceDisplayModel.h"

struct Equip_abstract;

// The kinds of rewards. The config database uses these numbers; RewardKinds.cpp describes each kind.
enum class EN_RESOURCE_TYPE : int {
    None,
    Coins,
    Diamonds,
    EquipPieces,
    Chest,
    RankPoints,  // trophies
    PassStars,
    EnergyDrink,
    // The next six are only in the config database: creating one gives a reward of another kind.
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
    SkinEquip,  // the suit of the skin event that the server has announced
    PkScore
};

// A reward. ResourceItemDataFactory creates them.
struct ResourceItemData {
    using Done = std::function<void(bool succeeded)>;

    ResourceItemData() = default;
    ResourceItemData(EN_RESOURCE_TYPE type, int amount) : resourceType(type), amount(amount) {}

    // Gives the reward to the player and shows it once the server has confirmed it. Joins an open batch. Does nothing
    // for trophies, stars and PK score. `doubling` only affects diamonds.
    void distribute(Done done = nullptr, bool doubling = false) const;
    // The same, but also for PK score, and shown only if `display` says so. Chests and passes use neither `display`
    // nor `done`. The reason goes with coins and diamonds.
    void give(const Done& done, const ResourceDisplayModel& display, const std::string& reason = "reward") const;
    // Picks the reason for diamonds, or the one for everything else.
    const char* getReason(const char* forCoins, const char* forDiamonds) const {
        return resourceType == EN_RESOURCE_TYPE::Diamonds ? forDiamonds : forCoins;
    }

    // The item that the pieces belong to; null for other rewards.
    const Equip_abstract* getEquip() const;

    EN_RESOURCE_TYPE resourceType = EN_RESOURCE_TYPE::None;
    int amount = 0;
    // For pieces: the item, and how many pieces the player had before.
    int equipType = 0;
    int equipIndex = 0;
    int piecesBefore = 0;
    int chestId = 0;
};
