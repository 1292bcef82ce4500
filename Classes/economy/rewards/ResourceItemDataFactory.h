#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/EquipTypes.h"
#include "economy/chests/ChestInfoModel.h"
#include "economy/rewards/ResourceItemData.h"

struct Equip_abstract;

// Creates rewards, from resource ids of the config database or directly.
class ResourceItemDataFactory {
public:
    // ---- By resource id. An unknown id, or one without matching equipment, gives an empty item.
    static ResourceItemData createModel(int rid, int count);
    // From a list such as "108x4_109x2": four of resource 108, two of 109. Entries without an "x" are skipped.
    static std::vector<ResourceItemData> createModels(const std::string& rewards);
    static std::vector<std::pair<int, int>> readRewards(const std::string& rewards);  // resource id and count
    static EN_RESOURCE_TYPE getResourceType(int rid);
    // The item that the resource stands for, or null. If it only has a quality, an item of that quality is picked.
    static const Equip_abstract* getEquipModel(int rid);
    // The chest as it is in the player's league.
    static ChestInfoModel getChestModel(int chestId);

    // ---- Directly
    static ResourceItemData createModel_coins(int amount) { return {EN_RESOURCE_TYPE::Coins, amount}; }
    static ResourceItemData createModel_diamonds(int amount) { return {EN_RESOURCE_TYPE::Diamonds, amount}; }
    static ResourceItemData createModel_rank(int amount) { return {EN_RESOURCE_TYPE::RankPoints, amount}; }
    static ResourceItemData createModel_star(int amount) { return {EN_RESOURCE_TYPE::PassStars, amount}; }
    static ResourceItemData createModel_enduranceDrink(int amount) { return {EN_RESOURCE_TYPE::EnergyDrink, amount}; }
    static ResourceItemData createModel_ticket(int amount) { return {EN_RESOURCE_TYPE::Ticket, amount}; }
    static ResourceItemData createModel_snsPkScore(int amount) { return {EN_RESOURCE_TYPE::PkScore, amount}; }
    static ResourceItemData createModel_chest(int chestId);
    static ResourceItemData createModel_equips(int amount, int piecesBefore, EN_EQUIP_TYPE type, int index);
    // With the player's current pieces as `piecesBefore`. Empty if there is no such item.
    static ResourceItemData createModel_equips(const Equip_abstract* equip, int amount);

    // ---- Amounts of RandomCoins and RandomDiamonds, set by the player's league
    static int getRandCoin();
    static int getRandDiamond();
};
