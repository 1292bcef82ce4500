/*
 * Buys goods in random order while the connection breaks, replies are dropped and the server or
 * the game restarts, and compares the inventory with a forecast. A factory method for each kind of
 * goods returns a Purchase, which pairs the forecast change with the call that starts it. The
 * forecast reads current prices, stock and points, so it must be made before its purchase starts
 * and anew for the next one. Restarting the session replaces the game's own data with the
 * server's. A second test checks the choice of day offers.
 */
#include <random>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/shop/MenuShopData2022.h"
#include "economy/shop/ShopPurchases.h"
#include "tests/net/ClientServerTest.h"

namespace {

struct Inventory {
    int coins = 0, diamonds = 0, drinks = 0, points = 0, pieces = 0;

    Inventory operator+(const Inventory& more) const {
        return {coins + more.coins, diamonds + more.diamonds, drinks + more.drinks, points + more.points,
                pieces + more.pieces};
    }
    bool operator==(const Inventory&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Inventory& all) {
        return out << all.coins << " coins, " << all.diamonds << " diamonds, " << all.drinks << " drinks, "
                   << all.points << " points, " << all.pieces << " pieces";
    }
};

// Gives the amounts that buying the goods must add. The pieces in a chest are summed over its
// qualities, so 2 of one and 3 of another count as 5. For other kinds of goods the test fails but
// goes on with an empty inventory, as ADD_FAILURE doesn't end the function.
Inventory getContents(const ResourceItemData& goods) {
    Inventory all;
    switch (goods.resourceType) {
        using enum EN_RESOURCE_TYPE;
        case Coins: all.coins = goods.amount; break;
        case Diamonds: all.diamonds = goods.amount; break;
        case EnergyDrink: all.drinks = goods.amount; break;
        case EquipPieces: all.pieces = goods.amount; break;
        case Chest: {
            const ChestInfoModel chest = ResourceItemDataFactory::getChestModel(goods.chestId);
            all.coins = chest.coinNum;
            for (const auto& [quality, pieces] : chest.equips) all.pieces += pieces;
            break;
        }
        default: ADD_FAILURE() << "unexpected kind of goods";
    }
    return all;
}

class Shop : public ClientServerTest {
protected:
    // The change that the shop promises now; none if the goods are sold out.
    struct Purchase {
        Inventory change;
        std::function<void(const ShopPurchases::Done& bought)> start;
    };

    static Purchase dayOffer(int index) {
        const Shop2021DayItem& offer = MenuShopData2022::getDayOffers().at(size_t(index));
        const int bought = MenuShopData2022::getDayBuyCounts().at(size_t(index));
        const auto start = [=](auto& done) { ShopPurchases::buyDayOffer(index, done); };
        // A sold-out offer still gets its start function, so that the test also tries to buy it
        // and sees that nothing changes.
        if (bought >= offer.buyTimes) return {{}, start};
        // The price is negative because it is added to the goods: 10 pieces for 200 coins give
        // -200 coins and +10 pieces.
        Inventory price;
        (offer.buytype == Shop2021DayItem::Coins ? price.coins : price.diamonds) = -offer.getPrice(bought);
        return {price + getContents(MenuShopData2022::getDayGoods(index)), start};
    }
    static Purchase chest(int index) {
        const int price = shopChests[index].getPrice(MenuShopData2022::getChestDiscount(index));
        const Inventory content = getContents(ResourceItemDataFactory::createModel_chest(shopChests[index].chestId));
        return {content + Inventory{.diamonds = -price}, [=](auto& done) { ShopPurchases::buyChest(index, done); }};
    }
    static Purchase drinks() {
        return {{.diamonds = -30, .drinks = 30}, [](auto& done) { ShopPurchases::buyEnergy(2, done); }};
    }
    static Purchase coins() {
        return {{.coins = 2000, .diamonds = -30}, [](auto& done) { ShopPurchases::buyCoin(0, done); }};
    }
    // Changes nothing without enough points.
    static Purchase forPoints() {
        return {getInventory().points >= 10 ? Inventory{.coins = 500, .points = -10} : Inventory(),
                [](auto& done) { ShopPurchases::buyForPkScore(0, done); }};
    }

    // The game's own copy. After a restart it has what the server has stored.
    static Inventory getInventory() {
        const NetModelSpace::BasicUserInfo& profile = NetDataCenter::getInstance()->getUserInfo();
        return {profile.CoinsNum, profile.DiamondsNum, stored(key::energyDrink), stored(key::pkScore), countPieces()};
    }
    void beginDay() {
        now += 86400;
        restartSession();
        MenuShopData2022::setDailyRes(logCallback("day"));
        // Taking the log also empties it, so the next day waits for its own callback.
        waitUntil([this] { return std::exchange(callbackLog, "") == "day "; }, "YES");
    }
};

}  // namespace

// The shown price is paid, and the shown goods are granted, exactly once.
TEST_F(Shop, PurchasesAreExactOnABadConnection) {
    std::mt19937 random(20231116);
    const auto chance = [&](int in) { return random() % in == 0; };
    startSession();
    server->setProfile(player, R"({"CoinsNum":50000,"DiamondsNum":50000})");
    // 30 points pay for three exchanges of 10. No goods here give points, so later attempts are
    // expected to change nothing.
    setStored({{key::pkScore, 30}});

    int sold = 0;
    for (int i = 0; i < 300; ++i) {
        if (i % 40 == 0) beginDay();
        const Purchase all[] = {dayOffer(3), dayOffer(4), dayOffer(7), chest(0),
                                chest(2),    drinks(),    coins(),     forPoints()};
        const Purchase& purchase = all[random() % std::size(all)];
        const Inventory before = getInventory(), after = before + purchase.change;
        bool isBought = false;
        purchase.start([&] { isBought = true; });
        if (chance(3)) server->disconnect(player);
        if (chance(5)) server->dropReplies(1 + int(random() % 3));
        if (chance(10)) startServer();
        runSteps(int(random() % 10));
        // The callback may not have run before the restart, so the stored inventory alone tells
        // whether the purchase was completed. It must have been.
        if (chance(4)) {
            restartSession();
            ASSERT_EQ(getInventory(), after);
            continue;
        }
        // An empty change covers both sold-out goods and too few points. No callback is expected
        // then, so the test waits a moment and checks that none came.
        const bool isSoldOut = purchase.change == Inventory();
        isSoldOut ? waitSeconds(0.2f) : waitUntil([&] { return isBought; }, "YES");
        ASSERT_EQ(isBought, !isSoldOut);
        ASSERT_EQ(getInventory(), after);
        sold += isBought;
    }
    // Rounds that end with a restart aren't counted, which leaves about 225 of 300. The limit
    // ensures that enough purchases have been checked.
    EXPECT_GT(sold, 100);
    const Inventory shown = getInventory();
    restartSession();
    EXPECT_EQ(getInventory(), shown);
}

TEST_F(Shop, OffersNoPiecesOfFullyUpgradedEquipment) {
    startSession();
    beginDay();
    constexpr int shoes = 4, racket = 6;
    EXPECT_TRUE(MenuShopData2022::isDayOfferLeft(shoes));
    const ResourceItemData goods = MenuShopData2022::getDayGoods(shoes);
    const UserEquip best = {.index = goods.equipIndex, .level = 9, .useState = UserEquip::Owned};
    SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw("fully upgraded",
                                                                   {{EN_EQUIP_TYPE(goods.equipType), best}}, nullptr);
    // The update was sent without a callback, so the server gets some time before the restart
    // loads the offers again.
    waitSeconds(0.5f);
    restartSession();
    EXPECT_FALSE(MenuShopData2022::isDayOfferLeft(shoes));
    EXPECT_TRUE(MenuShopData2022::isDayOfferLeft(racket));
}
