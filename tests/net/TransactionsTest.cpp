// Random purchases and rewards under random disconnects, server crashes and restarts of the game.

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

struct Inventory {
    int coins = 0, diamonds = 0, drinks = 0, pieces = 0;

    Inventory operator+(const Inventory& more) const {
        return {coins + more.coins, diamonds + more.diamonds, drinks + more.drinks, pieces + more.pieces};
    }
    bool operator==(const Inventory&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Inventory& all) {
        return out << all.coins << " coins, " << all.diamonds << " diamonds, " << all.drinks << " drinks, "
                   << all.pieces << " pieces";
    }
};

// Buys and wins at random, and keeps track of the expected inventory.
class Shopper {
public:
    explicit Shopper(const Inventory& all) : all(all), pieces(all.pieces) {}

    void buy(int price) { execute("shop", {.coins = -price, .diamonds = 1}); }
    // A win changes coins, drinks and pieces through separate calls, so a transaction that was
    // executed in part would show.
    void win(int reward) { execute("match", {.coins = reward, .drinks = 1, .pieces = 2}); }

    bool isConfirmed() const {
        return std::all_of(transactions.begin(), transactions.end(),
                           [](const auto& transaction) { return transaction->isConfirmed; });
    }

    // Transactions still pending when the game ended may have been executed, but only completely and in order.
    void compare(const Inventory& now) {
        // Applies the pending changes one by one until the sum matches. From 100 coins, 5 diamonds
        // and 2 drinks, buy(3) leads to 97, 6 and 2, and then win(20) to 117, 6 and 3. If the
        // server has 97, 6 and 2, done is 1, and the win must be unconfirmed. No sum occurs twice,
        // because a transaction adds either a diamond or a drink.
        size_t done = 0;
        while (all != now && done < transactions.size()) all = all + transactions[done++]->change;
        EXPECT_EQ(all, now);
        for (; done < transactions.size(); ++done)
            EXPECT_FALSE(transactions[done]->isConfirmed) << "a confirmed transaction is lost";
        transactions.clear();
        // Continues from the server's data, so that lost pieces don't enter the next total and one
        // mismatch doesn't cause more.
        all = now;
        pieces = now.pieces;
    }

private:
    struct Transaction {
        Inventory change;
        bool isConfirmed = false;
    };

    void execute(const std::string& name, const Inventory& change) {
        // Shared with the callback, which may still run after compare() has cleared the list.
        const auto transaction = transactions.emplace_back(std::make_shared<Transaction>(change));
        GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
        // Lives until the end of the function and so spans the calls below. Its callback gives one
        // result for all of them.
        const Batch batch(name, [transaction](bool succeeded) { transaction->isConfirmed = succeeded; });
        wallet->addCoin_network(change.coins, name, nullptr);
        if (change.diamonds) wallet->addDaimond_network(change.diamonds, name, nullptr);
        if (change.drinks) ResourceItemDataFactory::createModel_enduranceDrink(change.drinks).distribute();
        if (change.pieces) {
            // The message carries a total, not an increase. From 10 pieces, two quick wins must
            // send 12 and 14; a total based on confirmed pieces would send 12 twice and lose a
            // win.
            const UserEquip racket = {.index = 3, .pieces = pieces += change.pieces};
            SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_updateState_raw(name, {{EQUIP_RACKET, racket}}, nullptr);
        }
    }

    Inventory all;
    int pieces;                                              // including unconfirmed ones
    std::vector<std::shared_ptr<Transaction>> transactions;  // since the game was started
};

class Transactions : public ClientServerTest {
protected:
    // The server's data.
    Inventory fetchInventory() {
        Inventory all = {balance("CoinsNum"), balance("DiamondsNum")};
        // Both callbacks write to local variables, so the method must not return before both have
        // run.
        int replies = 0;
        SocketSendMsgUtils_userDefault::sendMsg_userDefaultGet("fetch", {StoreValue(key::energyDrink)},
                                                               [&](bool, const std::map<std::string, Value>& kept) {
                                                                   all.drinks = kept.at(key::energyDrink.name).toInt();
                                                                   ++replies;
                                                               });
        SocketSendMsgUtils_EquipsAndSkillsNew::sendMsg_getAll(
            "fetch", [&](bool, const NetModelSpace::UserEquipsAndSkills& equips) {
                for (const std::vector<int>& row : equips.userEquipRackets.ms) {
                    // Index 3 is the racket that gets the pieces in execute(). Without such a row,
                    // the count stays 0.
                    if (row[0] == 3) all.pieces = row[2];
                }
                ++replies;
            });
        waitUntil([&] { return replies == 2; }, "YES");
        return all;
    }
};

}  // namespace

TEST_F(Transactions, CountOnceDespiteFailures) {
    std::mt19937 random(20231114);
    const auto chance = [&](int in) { return random() % in == 0; };
    startSession();
    Shopper shopper(fetchInventory());
    for (int i = 0; i < 400; ++i) {
        chance(2) ? shopper.buy(1 + int(random() % 3)) : shopper.win(5 + int(random() % 50));
        if (chance(8)) server->disconnect(player);
        if (chance(15)) server->dropReplies(1 + int(random() % 3));
        if (chance(25)) startServer();
        // With at most 7 steps, the next transaction can start while earlier ones are still
        // unanswered.
        for (int steps = int(random() % 8); steps > 0; --steps) step();
        if (findVisible("YES")) tap("YES");
        if (!chance(30)) continue;
        restartSession();
        shopper.compare(fetchInventory());
    }
    // No restart interrupts the game here, so all transactions must get confirmed, and compare()
    // then demands that all of them are in the server's data.
    waitUntil([&] { return shopper.isConfirmed(); }, "YES");
    const Inventory all = fetchInventory();
    shopper.compare(all);

    const NetModelSpace::BasicUserInfo& shown = NetDataCenter::getInstance()->getUserInfo();
    const int drinksShown = store().getDataForKey(key::energyDrink);
    // The pieces come from the fetched data itself, so this compares coins, diamonds and drinks.
    EXPECT_EQ((Inventory{shown.CoinsNum, shown.DiamondsNum, drinksShown, all.pieces}), all);
}
