#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/EquipTypes.h"
#include "economy/chests/ChestInfoModel.h"
#include "economy/rewards/ResourceItemData.h"

struct Equip_abstract;

// Makes rewards, from the resource ids of the config data or directly.
class ResourceItemDataFactory {
public:
    // ---- By resource id. What has none, or no equipment that fits, gives an empty item.
    static ResourceItemData createModel(int rid, int count);
    // Of a list such as "108x4_109x2": four of resource 108 and two of resource 109. What is no such pair is left out.
    static std::vector<ResourceItemData> createModels(const std::string& rewards);
    static std::vector<std::pair<int, int>> readRewards(const std::string& rewards);  // resource id and count
    static EN_RESOURCE_TYPE getResourceType(int rid);
    // Null for what is no equipment. Where only the quality is given, chance picks one.
    static const Equip_abstract* getEquipModel(int rid);
    // As the player would get it in his league.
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
    // As many as the player has now were before.
    static ResourceItemData createModel_equips(const Equip_abstract* equip, int amount);

    // ---- What "by rank" pays in the player's league
    static int getRandCoin();
    static int getRandDiamond();
};
