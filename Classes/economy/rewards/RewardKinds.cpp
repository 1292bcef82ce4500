/*
 * Keeps one table row per kind of reward and uses it to create, give and show rewards.
 * RewardKind::of() takes the enum value as an index into the table, so the order of the rows
 * matters. Giving passes the reward on to the wallet, the store, the equipment or the chests;
 * kinds that belong to higher-level code go through a map which RewardGiver objects fill.
 * RewardKind::check() compares the table with that map, with the asset files and with the config
 * database, so it has to run once the givers are registered and the database can be queried.
 */
#include "economy/rewards/RewardKinds.h"

#include <algorithm>
#include <map>

#include "NetSystem/NetModels/StoreKeys.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/draw/Picture.h"
#include "kit/Files.h"
#include "kit/Log.h"

namespace {

using enum EN_RESOURCE_TYPE;
using Reward = ResourceItemData;
using Done = ResourceItemData::Done;
using Display = ResourceDisplayModel;
using Factory = ResourceItemDataFactory;
using Wallet = GameDataBaseManager;

// ---- Giving

// Adapts `done` to callbacks with a second argument.
auto ignoreDetails(const Done& done) {
    // Captures a copy of `done`, because the answer can arrive after the caller's object is gone.
    // The second parameter is generic, so one adapter fits callbacks with different details. An
    // empty `done` is allowed.
    return [done](bool succeeded, const auto&) {
        if (done) done(succeeded);
    };
}

// The wallet method is a template argument, so that each use becomes a plain function that fits
// RewardKind::Give. For 50 coins, add<&Wallet::addCoin_network> calls addCoin_network(50, reason,
// ...).
template <auto operation>
void add(const Reward& reward, const Done& done, const Display& display, const std::string& reason) {
    (Wallet::getInstance()->*operation)(reward.amount, reason, ignoreDetails(done), display);
}

// The key is a template argument for the same reason: it leaves a plain function for the table.
template <const StoreKey<int>& key>
void addStored(const Reward& reward, const Done& done, const Display& display, const std::string&) {
    // Hands over the whole reward rather than its amount. The reason is dropped, as this call
    // takes none.
    Wallet::getInstance()->addStored_network(key, reward, ignoreDetails(done), display);
}

// Pieces belong to one item, which the reward names by type and index.
void addPieces(const Reward& reward, const Done& done, const Display& display, const std::string&) {
    const Equip_abstract* const equip = reward.getEquip();
    // With no such item, the reward is logged and dropped, and `done` isn't called.
    if (!equip)
        return Log::error("reward for unknown equipment: type %d, index %d", reward.equipType, reward.equipIndex);
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, reward.amount, ignoreDetails(done), display);
}

// Ignores `done` and `display`, so a caller isn't told through them when the chest has been given.
void openChest(const Reward& reward, const Done&, const Display&, const std::string&) {
    // The league is read when the chest is given, not when the reward was created.
    ChestAwardDistributer::distributeAwards_network(reward.chestId, League2021Layer::getRankLevel());
}

// For rewards that other code gives.
void giveNothing(const Reward&, const Done&, const Display&, const std::string&) {}

// The map is created on first use. RewardGiver objects in other source files may be constructed
// before the globals of this one, and would find a plain global map not yet initialised.
std::map<EN_RESOURCE_TYPE, RewardKind::Give*>& registeredGivers() {
    static std::map<EN_RESOURCE_TYPE, RewardKind::Give*> givers;
    return givers;
}

// Looks up the function by the reward's own kind, so one function can serve several kinds, such as
// the three level passes. If none is registered, nothing happens and `done` isn't called.
void giveRegistered(const Reward& reward, const Done& done, const Display& display, const std::string& reason) {
    if (const auto giver = registeredGivers()[reward.resourceType]) giver(reward, done, display, reason);
}

// ---- Making

Reward makeNothing(EN_RESOURCE_TYPE, int, int) { return {}; }
// The count is ignored: an entry with a count of 3 still gives an amount of 1.
Reward makeOne(EN_RESOURCE_TYPE type, int, int) { return {type, 1}; }
// For chests the resource id is also the chest id.
Reward makeChest(EN_RESOURCE_TYPE, int rid, int) { return Factory::createModel_chest(rid); }
// For the kinds with a quality, getEquipModel picks an item, so two calls with the same id can
// give pieces of different items. The result has the kind that createModel_equips sets, not the
// one in the config.
Reward makePieces(EN_RESOURCE_TYPE, int rid, int count) {
    return Factory::createModel_equips(Factory::getEquipModel(rid), count);
}
// The config's count has no effect here; the amount comes from the player's league alone.
Reward makeCoinsByRank(EN_RESOURCE_TYPE, int, int) { return Factory::createModel_coins(Factory::getRandCoin()); }
Reward makeDiamondsByRank(EN_RESOURCE_TYPE, int, int) {
    return Factory::createModel_diamonds(Factory::getRandDiamond());
}

// ---- The kinds, in the order of their numbers

constexpr RewardKind kinds[] = {
    {None, "", "", false, giveNothing, {.card = nullptr, .make = makeNothing}},
    {Coins,
     "gold",
     "ShareRes/res/IconCoin.png",
     true,
     add<&Wallet::addCoin_network>,
     {.card = "ResSystem/ItemCoin.csb",
      .heap = "Shop2021/pic/coin/icon_coin_2.png",
      .dayCell = "SignIn2020/DailyItemGold.csb",
      .shopCell = "Shop2021/node/ShopCoinNode.csb"}},
    {Diamonds,
     "gem",
     "ShareRes/res/IconDiamond.png",
     true,
     add<&Wallet::addDaimond_network>,
     {.card = "ResSystem/ItemDiamond.csb",
      .heap = "Shop2021/pic/gem/icon_gem_2.png",
      .dayCell = "SignIn2020/DailyItemDiamond.csb",
      .shopCell = "Shop2021/node/ShopGemNode.csb"}},
    {EquipPieces, "equip", "", true, addPieces, {.card = "ResSystem/ItemEquip.csb", .make = makePieces}},
    {Chest, "chest", "", false, openChest, {.card = "ResSystem/ItemChest.csb", .make = makeChest}},
    {RankPoints, "trophy", "UI/icon-trophy.png", false, giveNothing, {.card = "ResSystem/ItemRank.csb"}},
    {PassStars, "star", "UI/icon-star.png", false, giveNothing, {.card = "ResSystem/ItemLvlpassStar.csb"}},
    {EnergyDrink,
     "endurance",
     "Shop2021/pic/big/icon_Energy_1.png",
     true,
     addStored<key::energyDrink>,
     {.card = "ResSystem/ItemEndranceDrink.csb"}},
    // The next six are only in the config database: creating one gives a reward of another kind.
    {GreenPieces, "", "", false, giveNothing, {.make = makePieces, .quality = QUALITY_GREEN}},
    {BluePieces, "", "", false, giveNothing, {.make = makePieces, .quality = QUALITY_BLUE}},
    {PurplePieces, "", "", false, giveNothing, {.make = makePieces, .quality = QUALITY_PURPLE}},
    {OrangePieces, "", "", false, giveNothing, {.make = makePieces, .quality = QUALITY_ORANGE}},
    {RandomCoins, "", "", false, giveNothing, {.make = makeCoinsByRank}},
    {RandomDiamonds, "", "", false, giveNothing, {.make = makeDiamondsByRank}},
    {LevelPass1, "pass", "Shared/gifts/crown.png", false, giveRegistered, {.card = nullptr, .make = makeOne}},
    {LevelPass2, "pass", "Shared/gifts/crown.png", false, giveRegistered, {.card = nullptr, .make = makeOne}},
    {LevelPass3, "pass", "Shared/gifts/crown.png", false, giveRegistered, {.card = nullptr, .make = makeOne}},
    {Ticket,
     "ticket",
     "UI/icon-ticket.png",
     true,
     addStored<key::boughtCupTickets>,
     {.card = "ResSystem/ItemTicket.csb"}},
    {SkinEquip, "suit", "UI/icon-shirt.png", false, giveRegistered, {.card = nullptr}},
    {PkScore,
     "pk",
     "Shared/small/pk-score.png",
     true,
     addStored<key::pkScore>,
     {.card = "ResSystem/ItemSnsPkScore.csb"}},
};

// Compares the address of a row with that of the row its type leads to. If Coins and Diamonds were
// swapped, the Diamonds row would stand at index 1 but be compared with index 2.
constexpr bool isInOrder(const RewardKind& kind) { return &kind == &kinds[size_t(kind.type)]; }
// Only finds rows out of place. A kind added at the end of the enum without a row passes, and of()
// then treats it as None.
static_assert(std::ranges::all_of(kinds, isInOrder), "the rows must be in the order of EN_RESOURCE_TYPE");

}  // namespace

const RewardKind& RewardKind::of(EN_RESOURCE_TYPE type) {
    // The cast turns a negative number into a huge one, so a single comparison covers both ends.
    // With the 20 rows above, 19 gives PkScore, while 20 and -1 give None.
    return kinds[size_t(type) < std::size(kinds) ? size_t(type) : 0];
}

void RewardKind::check() {
    for (const RewardKind& kind : kinds) {
        // Only rows with giveRegistered depend on the map; the others name their function
        // directly.
        const bool isGiven = kind.give != giveRegistered || registeredGivers().contains(kind.type);
        if (!isGiven) Log::error("no function is registered that grants rewards of kind %d", int(kind.type));
        // Both an empty string and null mean that there is no picture to look for.
        for (const char* picture : {kind.picture, kind.options.heap}) {
            if (picture && *picture) Picture::find(picture);  // logs a missing picture
        }
        // The default card is tested too, for rows that don't set one.
        for (const char* scene : {kind.options.card, kind.options.dayCell, kind.options.shopCell}) {
            if (scene && !Files::exists(scene)) Log::error("there is no scene file %s", scene);
        }
    }
    SqliteRows rows = Wallet::getInstance()->getQuery("SELECT DISTINCT ResType FROM ResourceInfo");
    for (; !rows.atEnd(); rows.next()) {
        const int type = rows.getInt("ResType");
        // An unknown number gets the row of None, whose type is 0: 25 leads to 0, which differs
        // from 25 and is logged.
        if (int(of(EN_RESOURCE_TYPE(type)).type) != type)
            Log::error("RewardKinds.cpp has no row for kind %d, which the config database uses", type);
    }
}

RewardGiver::RewardGiver(std::initializer_list<EN_RESOURCE_TYPE> types, RewardKind::Give& give) {
    // Registering a kind again replaces its earlier function.
    for (const EN_RESOURCE_TYPE type : types) registeredGivers()[type] = &give;
}
