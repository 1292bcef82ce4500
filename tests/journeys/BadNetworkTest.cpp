// A relay between game and server drops, repeats, delays, truncates and reorders answers, and disconnects now and then.

#include <random>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "tests/engine/Peers.h"
#include "tests/journeys/WholeGame.h"
#include "tests/server/WebSocketClient.h"
#include "ui/base/CommonUtils.h"

namespace {

class BadNetwork : public WholeGame {
protected:
    // Takes the steps one at a time, so that the relay passes messages on after each of them. With
    // the whole count handed to the base class, the game would wait in vain for answers in
    // between.
    void runSteps(int count) override {
        for (; count > 0; --count) {
            WholeGame::runSteps(1);
            // The game connects to the relay, whichever address the lookup returns.
            HttpDataManager::getServerListMap() = {{relay.url(), server->matchUrl()}};
            HttpDataManager::setAdressString("");
            relayMessages();
        }
    }
    // While isBad is false, this returns false without drawing a number, so each answer then
    // passes once, undelayed and whole.
    bool chance(double share) { return isBad && std::uniform_real_distribution(0., 1.)(random) < share; }
    double randomTime(double longest) { return std::uniform_real_distribution(0., longest)(random); }

    std::mt19937 random;
    bool isBad = false;

private:
    void relayMessages() {
        relay.poll();
        if (relay.isDisconnected()) {
            // A new connection starts from nothing: requests not yet forwarded and answers still
            // under way are lost with the old one, and the server sees a new client.
            client = nullptr;
            answers.clear();
            relay.received.clear();
            return;
        }
        if (!client) client = std::make_unique<WebSocketClient>(*server, server->socketUrl());
        for (const std::string& request : std::exchange(relay.received, {})) client->send(request);
        for (const std::string& answer : client->takeMessages(1)) {
            // The two draws are independent. The first sends a copy in 88% of cases, the second in
            // 12%, so about 10.6% of answers (0.12 * 0.88) get lost and as many arrive twice.
            if (!chance(0.12)) queueAnswer(answer);
            if (chance(0.12)) queueAnswer(answer);
            if (chance(0.08)) queueAnswer(answer.substr(0, answer.size() / 2));
            if (chance(0.08)) queueAnswer("[]");
        }
        // The map is sorted by arrival time and keeps equal times in the order of insertion, so
        // undelayed answers stay in order and only delayed ones are overtaken.
        for (; !answers.empty() && answers.begin()->first <= now; answers.erase(answers.begin())) {
            relay.send(answers.begin()->second);
        }
        if (chance(0.001)) relay.disconnect();
        relay.poll();
    }
    // One answer in five is held back for up to 9 seconds of game time; the others are due at once
    // and leave in the same pass.
    void queueAnswer(const std::string& answer) { answers.emplace(now + (chance(0.2) ? randomTime(9) : 0), answer); }

    WebSocketPeer relay;
    std::unique_ptr<WebSocketClient> client;
    std::multimap<double, std::string> answers;  // by arrival time
};

}  // namespace

TEST_F(BadNetwork, SignInSucceeds) {
    enterGame();
    for (unsigned seed = 1; seed <= 10; ++seed) {
        SCOPED_TRACE(seed);
        random.seed(seed);
        isBad = true;
        // The network is already bad when the login scene opens, so the whole sign-in goes through
        // it.
        CommonUtils::transToLoginScene(false);
        waitSeconds(0.1f);
        // Gives each seed up to 100 seconds of game time. The || chain stops at the first button
        // it could tap, so each pass taps at most one.
        for (const double start = now; !findVisible("ButtonMatch") && now < start + 100; waitSeconds(0.5f)) {
            tapIfVisible("YES") || tapIfVisible("quitBtn") || tapIfVisible("GuestLoginBtn");
        }
        EXPECT_TRUE(findVisible("ButtonMatch"));
        isBad = false;
    }
}

TEST_F(BadNetwork, EveryTransactionCountsOnce) {
    enterGame();
    GameDataBaseManager& wallet = *GameDataBaseManager::getInstance();
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum"), operations = 100;
    int gamesWon = 0, purchases = 0, confirmed = 0;
    isBad = true;
    for (int i = 0; i < operations; ++i) {
        // Counts successful confirmations. One that is missing, failed or reported twice would
        // make the total differ from the number of operations.
        const auto onDone = [&](bool succeeded) { confirmed += succeeded; };
        if (i % 2) {
            ++gamesWon;
            store().setDataForKey(key::gamesWon, store().getNewestDataForKey(key::gamesWon) + 1, onDone);
        } else {
            ++purchases;
            // Lives until the end of the block, so both bookings below fall into it. They have no
            // callbacks of their own: a purchase adds one to confirmed, not two.
            const Batch batch("buy", onDone);
            wallet.addCoin_network(-2, "buy", nullptr);
            wallet.addDaimond_network(1, "buy", nullptr);
        }
        // Waits at most 3 seconds, less than the longest delay of 9, so new operations also begin
        // while earlier answers are still under way.
        for (const double next = now + randomTime(3); now < next; step()) tapIfVisible("YES");
    }
    isBad = false;
    // With the network good again, 30 seconds outlast the longest delay. The 100 operations are 50
    // wins and 50 purchases, which leaves 100 coins fewer and 50 diamonds more.
    for (const double end = now + 30; now < end; step()) tapIfVisible("YES");
    EXPECT_EQ(confirmed, operations);
    EXPECT_EQ(store().getDataForKey(key::gamesWon), gamesWon);
    EXPECT_EQ(balance("CoinsNum"), coins - 2 * purchases);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + purchases);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, coins - 2 * purchases);
}
