/*
 * Pays out match rewards and lists them on the result screen. Coins, diamonds and score are listed
 * as soon as they are requested, while pieces are listed only after the request has succeeded.
 * Drinks used in a match are counted on the device and deducted at settlement.
 */
#include "match/settlement/Settlement.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/KeyValueStore.h"
#include "match/GameOverLayer.h"
#include "progress/pass/LevelsPass2021Layer.h"

void giveCoins(GameOverLayer& screen, int amount, const std::string& reason) {
    GameDataBaseManager::getInstance()->addCoin_network(amount, reason, nullptr);
    screen.rewards.push_back(ResourceItemDataFactory::createModel_coins(amount));
}

void giveDiamonds(GameOverLayer& screen, int amount, const std::string& reason) {
    GameDataBaseManager::getInstance()->addDaimond_network(amount, reason, nullptr);
    screen.rewards.push_back(ResourceItemDataFactory::createModel_diamonds(amount));
}

void givePkScore(GameOverLayer& screen, int amount, const std::string& reason) {
    GameDataBaseManager::getInstance()->addSnsPkScore_network(amount, reason, nullptr);
    screen.rewards.push_back(ResourceItemDataFactory::createModel_snsPkScore(amount));
}

void giveStars(GameOverLayer& screen, int stars, bool isListed) {
    // Before the level pass is open, stars are neither earned nor listed.
    if (stars < 1 || !SystemOpenConditionMgr::isOpenedByGameCnt_PassLevelSystem()) return;
    LevelsPass2021Layer::addExp(stars);
    if (isListed) screen.rewards.push_back(ResourceItemDataFactory::createModel_star(stars));
}

void givePieces(GameOverLayer& screen, const Equip_abstract* equip, int count) {
    if (!equip) return;
    // The answer may come after the screen has closed. The pieces are then still given, just not
    // listed.
    const auto onGiven = ifAlive(&screen, [&screen](bool succeeded, const ResourceItemData& pieces) {
        if (succeeded) screen.rewards.push_back(pieces);
    });
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, count, onGiven);
}

int loadUsedDrinks() {
    constexpr const char* drinkerKey = "usePropPlayer";
    const int player = NetDataCenter::getInstance()->getUserId();
    // Drinks used by another account on this device aren't charged to this one. With no stored
    // player the default equals the current id, so the count is kept.
    if (KeyValueStore::getInt(drinkerKey, player) != player) KeyValueStore::set(drinksUsedKey, 0);
    KeyValueStore::set(drinkerKey, player);
    return KeyValueStore::getInt(drinksUsedKey);
}

// The count is reset before the server answers, and saved together with the queued payment: if the game is killed in
// between, the drinks are deducted once.
int deductUsedDrinks() {
    const int used = loadUsedDrinks();
    if (used < 1) return 0;
    KeyValueStore::set(drinksUsedKey, 0);
    // With 2 drinks in store and 3 used, the result is 0 rather than -1.
    const int left = std::max(store().getNewestDataForKey(key::energyDrink) - used, 0);
    store().setDataForKey(key::energyDrink, left, [used](bool succeeded) {
        // Puts the count back, so that the next settlement tries again.
        if (!succeeded) KeyValueStore::set(drinksUsedKey, used);
    });
    // Returns the drinks used, even if fewer were in store.
    return used;
}
