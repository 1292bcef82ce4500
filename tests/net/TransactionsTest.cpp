// The wallet and everything else that a player can gain or lose, under random failures.

#include <algorithm>
#include <random>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"
#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "tests/net/ClientServerTest.h"

namespace {

struct Belongings {
    int coins = 0, diamonds = 0, drinks = 0, pieces = 0;

    Belongings operator+(const Belongings& more) const {
        return {coins + more.coins, diamonds + more.diamonds, drinks + more.drinks, pieces + more.pieces};
    }
    bool operator==(const Belongings&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Belongings& all) {
        return out << all.coins << " coins, " << all.diamonds << " diamonds, " << all.drinks << " drinks, "
                   << all.pieces << " pieces";
    }
};

// Buys and wins at random, and keeps track of the expected belongings.
class Shopper {
public:
    explicit Shopper(const Belongings& all) : all(all), pieces(all.pieces) {}

    void buy(int price) { act("shop", {.coins = -price, .diamonds = 1}); }
    void win(int reward) { act("match", {.coins = reward, .drinks = 1, .pieces = 2}); }

    bool isSure() const {
        return std::all_of(deeds.begin(), deeds.end(), [](const auto& deed) { return deed->isSure; });
    }

    // Changes still pending when the game ended may have happened or not, but only as a whole, and in order.
    void compare(const Belongings& now) {
        size_t done = 0;
        while (all != now && done < deeds.size()) all = all + deeds[done++]->change;
        EXPECT_EQ(all, now);
        for (; done < deeds.size(); ++done) EXPECT_FALSE(deeds[done]->isSure) << "what was confirmed is lost";
        deeds.clear();
        all = now;
        pieces = now.pieces;
    }

private:
    struct Deed {
        Belongings change;
        bool isSure = false;
    };

    void act(const std::string& name, const Belongings& change) {
        const auto deed = deeds.emplace_back(std::make_shared<Deed>(change));
        GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
        const Batch batch(name, [deed](bool succeeded) { deed->isSure = succeeded; });
        wallet->addCoin_network(change.coins, name, nullptr);
        if (change.diamonds) wallet->addDaimond_network(change.diamonds, name, nullptr);
        if (change.drinks) ResourceItemDataFactory::createModel_enduranceDrink(change.drinks).distribute();
        if (change.pieces) {
            const UserEquip racket = {.index = 3, .pieces = pieces += change.pieces};
            SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw(name, {{EQUIP_RACKET, racket}}, nullptr);
        }
    }

    Belongings all;
    int pieces;                                // including unconfirmed ones
    std::vector<std::shared_ptr<Deed>> deeds;  // since the game was started
};

class Transactions : public ClientServerTest {
protected:
    // The server's data.
    Belongings look() {
        Belongings all = {balance("CoinsNum"), balance("DiamondsNum")};
        int asked = 0;
        SocketSendMsgUtils_userDefault::sendMsg_userDefaultGet("look", {StoreValue(key::energyDrink)},
                                                               [&](bool, const std::map<std::string, Value>& kept) {
                                                                   all.drinks = kept.at(key::energyDrink.name).toInt();
                                                                   ++asked;
                                                               });
        SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_getAll(
            "look", [&](bool, const NetModelSpace::UserEquipsAndSkills& equips) {
                for (const std::vector<int>& row : equips.userEquipRackets.ms) {
                    if (row[0] == 3) all.pieces = row[2];
                }
                ++asked;
            });
        waitUntil([&] { return asked == 2; }, "YES");
        return all;
    }
};

}  // namespace

// Random disconnects, server crashes and restarts of the game.
TEST_F(Transactions, CountOnceDespiteFailures) {
    std::mt19937 random(20231114);
    const auto chance = [&](int in) { return random() % in == 0; };
    startSession();
    Shopper shopper(look());
    for (int i = 0; i < 400; ++i) {
        chance(2) ? shopper.buy(1 + int(random() % 3)) : shopper.win(5 + int(random() % 50));
        if (chance(8)) server->hangUp(player);
        if (chance(15)) server->dropReplies(1 + int(random() % 3));
        if (chance(25)) startServer();
        for (int steps = int(random() % 8); steps > 0; --steps) step();
        if (findVisible("YES")) tap("YES");
        if (!chance(30)) continue;
        restartSession();
        shopper.compare(look());
    }
    waitUntil([&] { return shopper.isSure(); }, "YES");
    const Belongings all = look();
    shopper.compare(all);

    const NetModelSpace::BasicUserInfo& shown = NetDataCenter::getInstance()->getUserInfo();
    const int drinksShown = store().getDataForKey(key::energyDrink);
    EXPECT_EQ((Belongings{shown.CoinsNum, shown.DiamondsNum, drinksShown, all.pieces}), all);
}
