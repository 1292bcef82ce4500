#include "economy/rewards/RewardKinds.h"

#include <algorithm>
#include <map>

#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/Log.h"

namespace {

using enum EN_RESOURCE_TYPE;
using Reward = ResourceItemData;
using Done = ResourceItemData::Done;
using Display = ResourceDisplayModel;
using Factory = ResourceItemDataFactory;
using Wallet = GameDataBaseManager;

// ---- Giving

template <auto add>
void toWallet(const Reward& reward, const Done& done, const Display& display, const std::string& reason) {
    const auto onPaid = [done](bool succeeded, bool) {
        if (done) done(succeeded);
    };
    (Wallet::getInstance()->*add)(reward.amount, reason, onPaid, display);
}

void toEquipment(const Reward& reward, const Done& done, const Display& display, const std::string&) {
    const Equip_abstract* const equip = reward.getEquip();
    if (!equip) return Log::error("a reward is a piece of equipment that there isn't");
    const auto onGiven = [done](bool succeeded, const Reward&) {
        if (done) done(succeeded);
    };
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, reward.amount, onGiven, display);
}

void openChest(const Reward& reward, const Done&, const Display&, const std::string&) {
    ChestAwardDistributer::distributeAwards_network(reward.chestId, League2021Layer::getRankLevel());
}

// Who counts them gives them, too.
void elsewhere(const Reward&, const Done&, const Display&, const std::string&) {}

std::map<EN_RESOURCE_TYPE, RewardKind::Give*>& handedIn() {
    static std::map<EN_RESOURCE_TYPE, RewardKind::Give*> ways;
    return ways;
}

void fromAbove(const Reward& reward, const Done& done, const Display& display, const std::string& reason) {
    if (const auto way = handedIn()[reward.resourceType]) way(reward, done, display, reason);
}

// ---- Making

Reward nothing(EN_RESOURCE_TYPE, int, int) { return {}; }
Reward one(EN_RESOURCE_TYPE type, int, int) { return {type, 1}; }
Reward chest(EN_RESOURCE_TYPE, int rid, int) { return Factory::createModel_chest(rid); }
Reward pieces(EN_RESOURCE_TYPE, int rid, int count) {
    return Factory::createModel_equips(Factory::getEquipModel(rid), count);
}
Reward coinsByRank(EN_RESOURCE_TYPE, int, int) { return Factory::createModel_coins(Factory::getRandCoin()); }
Reward diamondsByRank(EN_RESOURCE_TYPE, int, int) { return Factory::createModel_diamonds(Factory::getRandDiamond()); }

// ---- The rows, in the order of their numbers

// Only the config data have these: making a reward of one draws something else.
constexpr RewardKind drawn(EN_RESOURCE_TYPE type, RewardKind::Make* make, const char* picture,
                           EN_QUALITY_TYPE quality = QUALITY_GREY) {
    return {.type = type,
            .picture = picture,
            .give = elsewhere,
            .canBeDoubled = false,
            .statistics = "",
            .make = make,
            .quality = quality};
}

constexpr RewardKind pass(EN_RESOURCE_TYPE type) {
    return {.type = type,
            .picture = "Riruvudur/Shared/gifts/crown.png",
            .give = fromAbove,
            .canBeDoubled = false,
            .statistics = "pass",
            .make = one,
            .card = nullptr};
}

constexpr RewardKind kinds[] = {
    drawn(None, nothing, ""),
    {.type = Coins,
     .picture = "Riruvudur/ShareRes/res/IconCoin.png",
     .give = toWallet<&Wallet::addCoin_network>,
     .canBeDoubled = true,
     .statistics = "gold",
     .heap = "Riruvudur/Shop2021/pic/coin/icon_coin_2.png",
     .card = "ResSystem/ItemCoin.csb",
     .dayCell = "SignIn2020/DailyItemGold.csb",
     .shopCell = "Shop2021/node/ShopCoinNode.csb"},
    {.type = Diamonds,
     .picture = "Riruvudur/ShareRes/res/IconDiamond.png",
     .give = toWallet<&Wallet::addDaimond_network>,
     .canBeDoubled = true,
     .statistics = "gem",
     .heap = "Riruvudur/Shop2021/pic/gem/icon_gem_1.png",
     .card = "ResSystem/ItemDiamond.csb",
     .dayCell = "SignIn2020/DailyItemDiamond.csb"},
    {.type = EquipPieces,
     .picture = "Riruvudur/UI/icon-shirt.png",
     .give = toEquipment,
     .canBeDoubled = true,
     .statistics = "equip",
     .make = pieces,
     .card = "ResSystem/ItemEquip.csb",
     .dayCell = "SignIn2020/DailyItemEquip.csb",
     .shopCell = "Shop2021/node/ShopEquipNode.csb"},
    {.type = Chest,
     .picture = "Riruvudur/UI/icon-chest-wood.png",
     .give = openChest,
     .canBeDoubled = false,
     .statistics = "chest",
     .make = chest,
     .card = "ResSystem/ItemChest.csb"},
    {.type = RankPoints,
     .picture = "Riruvudur/UI/icon-trophy.png",
     .give = elsewhere,
     .canBeDoubled = false,
     .statistics = "trophy",
     .card = "ResSystem/ItemRank.csb"},
    {.type = PassStars,
     .picture = "Riruvudur/UI/icon-star.png",
     .give = elsewhere,
     .canBeDoubled = false,
     .statistics = "star",
     .card = "ResSystem/ItemLvlpassStar.csb"},
    {.type = EnergyDrink,
     .picture = "Riruvudur/Shop2021/pic/big/icon_Energy_1.png",
     .give = toWallet<&Wallet::addEnduranceDrink_network>,
     .canBeDoubled = true,
     .statistics = "endurance",
     .card = "ResSystem/ItemEndranceDrink.csb"},
    drawn(GreenPieces, pieces, "Riruvudur/ShareRes/res/Equipment-icon-green.png", QUALITY_GREEN),
    drawn(BluePieces, pieces, "Riruvudur/ShareRes/res/Equipment-icon-blue.png", QUALITY_BLUE),
    drawn(PurplePieces, pieces, "Riruvudur/ShareRes/res/Equipment-icon-purple.png", QUALITY_PURPLE),
    drawn(OrangePieces, pieces, "Riruvudur/ShareRes/res/Equipment-icon-orange.png", QUALITY_ORANGE),
    drawn(RandomCoins, coinsByRank, "Riruvudur/ShareRes/res/IconCoin.png"),
    drawn(RandomDiamonds, diamondsByRank, "Riruvudur/ShareRes/res/IconDiamond.png"),
    pass(LevelPass1),
    pass(LevelPass2),
    pass(LevelPass3),
    {.type = Ticket,
     .picture = "Riruvudur/UI/icon-ticket.png",
     .give = fromAbove,
     .canBeDoubled = true,
     .statistics = "ticket",
     .card = "ResSystem/ItemTicket.csb"},
    {.type = SkinEquip,
     .picture = "Riruvudur/UI/icon-shirt.png",
     .give = fromAbove,
     .canBeDoubled = false,
     .statistics = "suit",
     .card = nullptr},
    {.type = PkScore,
     .picture = "Riruvudur/Shared/small/pk-score.png",
     .give = toWallet<&Wallet::addSnsPkScore_network>,
     .canBeDoubled = true,
     .statistics = "pkscore",
     .card = "ResSystem/ItemSnsPkScore.csb"},
};

constexpr bool isInOrder(const RewardKind& kind) { return &kind == &kinds[size_t(kind.type)]; }
static_assert(std::ranges::all_of(kinds, isInOrder));

}  // namespace

const RewardKind& RewardKind::of(EN_RESOURCE_TYPE type) {
    return kinds[size_t(type) < std::size(kinds) ? size_t(type) : 0];
}

void RewardKind::check() {
    for (const RewardKind& kind : kinds) {
        const bool isGiven = kind.give != fromAbove || handedIn().contains(kind.type);
        if (!isGiven) Log::error("nobody has handed in how rewards of kind %d are given", int(kind.type));
    }
    SqliteRows rows = Wallet::getInstance()->getQuery("SELECT DISTINCT ResType FROM ResourceInfo");
    for (; !rows.atEnd(); rows.next()) {
        const int type = rows.getInt("ResType");
        if (int(of(EN_RESOURCE_TYPE(type)).type) != type) Log::error("no row says what rewards of kind %d are", type);
    }
}

GivesReward::GivesReward(std::initializer_list<EN_RESOURCE_TYPE> types, RewardKind::Give& give) {
    for (const EN_RESOURCE_TYPE type : types) handedIn()[type] = &give;
}
