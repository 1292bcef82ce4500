/*
 * Plays the game against a server that loses answers, hangs up, refuses requests or restarts, and
 * checks that a change of the balance still happens once. The tests sign in, break something, send
 * requests and let the game run until the callbacks have left their notes in heard. The last test
 * keeps its own account of a shopping player in Shopper, which records a deed before sending it,
 * and compares this account with the server's after a restart and at the end.
 */
#include <random>

#include "NetSystem/connection/SentValues.h"
#include "engine/loop/Director.h"
#include "tests/net/Online.h"
#include "ui/dialogs/PopUpLayerNew.h"

using namespace NetModelSpace;

namespace {

WWebSocketUtils& line() { return *WWebSocketUtils::getInstance(); }

}  // namespace

TEST_F(Online, whatIsNotAnsweredIsSentAgainAndHappensOnce) {
    const struct {
        const char* name;
        std::function<void()> breakIt;
        float atLeast, atMost;
    } cases[] = {
        {"nothing breaks", [] {}, 0, 0.5f},
        {"an answer gets lost", [&] { server->dropNext(1); }, 4, 7},
        {"both answers get lost", [&] { server->dropNext(2); }, 4, 13},
        {"the connection is dead", [&] { server->dropNext(3); }, 9, 13},
        {"the server hangs up", [&] { server->hangUp(player); }, 0, 7},
        {"the server starts anew", [&] { startServer(); }, 0, 7},
    };
    signIn();
    int coins = balance("CoinsNum");
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        heard.clear();
        const double start = now;
        each.breakIt();
        // The amounts differ so that the sum shows what went wrong: with the first change lost it
        // is 10, with the first doubled 12, with the second doubled 21.
        add("first", "CoinsNum", 1, note("first"));
        add("second", "CoinsNum", 10, note("second"));
        playUntil([&] { return heard == "first second " || heard == "second first "; }, "YES");
        EXPECT_GE(now - start, each.atLeast);
        EXPECT_LE(now - start, each.atMost);
        EXPECT_EQ(balance("CoinsNum"), coins += 11);
        seconds(0.5f);
    }
}

TEST_F(Online, whatWaitsForNobodyIsGivenUpWithANotice) {
    signIn();
    server->dropNext(1);
    // The callback ignores its result, so an empty heard at the end proves that it was called
    // neither with success nor with failure.
    SocketSendMsgUtils_abstract::ask<std::string>("203", "name", std::string(R"({"googleUserName":"Bo"})"),
                                                  [this](bool, const std::string&) { heard += "answered"; },
                                                  {.style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
    seconds(4);
    EXPECT_FALSE(see("YES"));
    waitFor("YES");
    EXPECT_EQ(heard, "");
}

TEST_F(Online, refusalsTellThePlayerOnce) {
    const struct {
        int code;
        bool isShown, leaves;
    } cases[] = {{100, false, false}, {305, false, false}, {402, true, false}, {99, true, false}, {204, true, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        signIn();
        heard.clear();
        // The loop waits for the failure of a before it sends b, so the game meets the same
        // refusal twice in a row and may still show one notice at most.
        for (const char* name : {"a", "b"}) {
            server->refuseNext("206", each.code);
            add(name, "CoinsNum", 1, note(name));
            playUntil([&] { return heard.ends_with(std::string(name) + "! "); });
        }
        seconds(1);
        const Node* const screen = Director::In().getRunningScene();
        EXPECT_EQ(see("YES") != nullptr, each.isShown);
        if (each.isShown) picture("refusal");
        if (each.isShown) tap("YES");
        seconds(1);
        EXPECT_FALSE(see("YES")) << "a second notice";
        EXPECT_EQ(Director::In().getRunningScene() != screen, each.leaves);
        restartGame();
    }
}

TEST_F(Online, whoeverWaitsCanOnlyLeave) {
    signIn();
    // So many losses keep the gift unanswered, which is what makes the game wait and hold back
    // taps on the pop-up.
    server->dropNext(100);
    add("gift", "CoinsNum", 1, nullptr);
    Scene* const screen = Director::In().getRunningScene();
    constexpr int popUps = 210;
    const RefPtr<PopUpLayerNew> popUp = PopUpLayerNew::create("", "Another gift?");
    popUp->setButtonClickCallBackFunc([this](int) { heard += "pressed"; });
    screen->addChild(popUp, popUps);
    seconds(1);
    tap("YES");
    EXPECT_EQ(heard, "") << "a second press before the answer to the first";
    playUntil([&] { return see("quitBtn"); });
    seconds(1);
    picture("waiting");
    tap("quitBtn");
    seconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

namespace {

// Shops, wins and drinks, and knows what he must have in the end.
class Shopper {
public:
    using Add = std::function<void(const std::string&, const std::string&, int, std::function<void(bool)>)>;
    Shopper(int coins, int diamonds, Add add) : coins(coins), diamonds(diamonds), add(std::move(add)) {}

    // A purchase is one deed made of two changes. Both are sent between startCollect and
    // endCollect, so that a single callback confirms them together; that is why the two calls of
    // add get none.
    void buy(int price) {
        const std::string name = "deed" + std::to_string(++count);
        const auto sure = begin({-price, 1});
        line().startCollect("shop");
        add(name, "CoinsNum", -price, nullptr);
        add(name, "DiamondsNum", 1, nullptr);
        line().endCollect(sure);
    }

    void win(int reward) { add("deed" + std::to_string(++count), "CoinsNum", reward, begin({reward, 0})); }

    // The store keeps whole numbers, not changes.
    void drink() {
        // Counts on from the last number sent, not the last one confirmed: with 4 confirmed and 5
        // under way, the next is 6. Without a number under way, get falls back to drinks.
        const int next = sentDrinks.get("drinks", drinks) + 1;
        const auto ticket = sentDrinks.add("drinks", next);
        SocketSendMsgUtils_abstract::ask<FromServerDefaultModel>(
            "401", "setDataForKey_set", "{\"drinks\":" + std::to_string(next) + "}",
            [=, this](bool succeeded, const FromServerDefaultModel&) {
                if (succeeded) drinks = next;
                sentDrinks.remove("drinks", ticket);
            });
    }

    bool isSure() const {
        return sentDrinks.get("drinks", drinks) == drinks &&
               std::all_of(deeds.begin(), deeds.end(), [](const auto& deed) { return deed->isSure; });
    }

    // What was under way when the game ended may have happened or not, but only whole, and in its order.
    void compare(int coinsNow, int diamondsNow, int drinksNow) {
        size_t done = 0;
        // Applies deeds in their order until the balances match. From 10 coins and 0 diamonds, the
        // deeds {-2, 1} and {7, 0} match 8 and 1 after one step. A half purchase, 8 and 0, matches
        // nowhere, so the loop runs out and the checks below fail. No two states on the way are
        // alike, as a purchase adds a diamond and a win adds coins.
        for (; done < deeds.size() && (coins != coinsNow || diamonds != diamondsNow); ++done) {
            coins += deeds[done]->coins;
            diamonds += deeds[done]->diamonds;
        }
        EXPECT_EQ(coins, coinsNow);
        EXPECT_EQ(diamonds, diamondsNow);
        for (; done < deeds.size(); ++done) EXPECT_FALSE(deeds[done]->isSure) << "what was confirmed is lost";
        EXPECT_GE(drinksNow, drinks);
        // With 4 confirmed and 5 and 6 sent, the server may hold 4, 5 or 6.
        EXPECT_LE(drinksNow, sentDrinks.get("drinks", drinks));
        drinks = drinksNow;
        sentDrinks.clear();
        deeds.clear();
    }

private:
    struct Deed {
        int coins, diamonds;
        bool isSure = false;
    };
    // The callback shares ownership of the deed, so an answer that comes after compare() has
    // cleared the list still writes to a living object.
    std::function<void(bool)> begin(Deed deed) {
        const auto begun = deeds.emplace_back(std::make_shared<Deed>(deed));
        return [begun](bool succeeded) { begun->isSure = succeeded; };
    }

    // The balances are those of the last comparison, without the deeds since then. The count goes
    // on after a restart, which keeps the names of deeds unique.
    int coins, diamonds, drinks = 0, count = 0;
    std::vector<std::shared_ptr<Deed>> deeds;  // since the game was started
    SentValues<std::string, int> sentDrinks;
    Add add;
};

}  // namespace

// The cable is pulled, the server falls over and the game is shut, again and again, while the player shops.
TEST_F(Online, nothingIsLostOrDoubled) {
    std::mt19937 random(20231114);
    const auto chance = [&](int in) { return random() % in == 0; };
    signIn();
    Shopper shopper(balance("CoinsNum"), balance("DiamondsNum"), add);
    const auto compare = [&] {
        int drinks = -1;
        SocketSendMsgUtils_abstract::ask<std::string>(
            "406", "drinks", R"({"drinks":0})",
            [&](bool, const std::string& reply) { drinks = Json::parse(reply)["drinks"].toInt(); });
        playUntil([&] { return drinks >= 0; }, "YES");
        shopper.compare(balance("CoinsNum"), balance("DiamondsNum"), drinks);
    };
    for (int i = 0; i < 400; ++i) {
        switch (random() % 3) {
            case 0: shopper.buy(1 + int(random() % 3)); break;
            case 1: shopper.win(5 + int(random() % 50)); break;
            case 2: shopper.drink(); break;
        }
        if (chance(8)) server->hangUp(player);
        if (chance(15)) server->dropNext(1 + int(random() % 3));
        if (chance(25)) startServer();
        for (int steps = int(random() % 8); steps > 0; --steps) step();
        if (see("YES")) tap("YES");
        if (!chance(30)) continue;
        restartGame();
        signIn();
        compare();
    }
    // With everything confirmed, compare() has no leeway left: a deed that didn't happen fails the
    // check of isSure, and the bounds for drinks are equal.
    playUntil([&] { return shopper.isSure(); }, "YES");
    compare();
}
