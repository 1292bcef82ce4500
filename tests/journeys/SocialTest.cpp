#include "engine/loop/Director.h"
#include "engine/ui/Text.h"
#include "menu/MainLayer5.h"
#include "social/NetRankDataMgr.h"
#include "tests/journeys/WholeGame.h"
#include "tests/server/Player.h"

namespace {

class Social : public WholeGame {
protected:
    void enterWithEverything() {
        enterGame();
        server->setValues(player, R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":2,"newTutorialStep":12})");
        server->setProfile(player, R"({"Name":"我"})");
        enterAgain();
        seconds(2);
    }
    void returnToMenu() {
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        seconds(1.5f);
    }
    // All that can be read in a part of the screen, from the top.
    std::string read(const std::string& part) { return textsIn(*waitFor(part)); }

    // Another one of the same group has won so much.
    void letWin(const std::string& name, int coins) {
        Player& other = *others.emplace_back(std::make_unique<Player>(*server));
        other.logIn(name);
        other.ask("2020", R"({"netRankType":0,"fromIndex":0,"iCount":0})");
        other.ask("206", "{\"CoinsNum\":" + std::to_string(coins) + "}", "PvpLeague_3");
    }

    std::vector<std::unique_ptr<Player>> others;

private:
    static std::string textsIn(const Node& node) {
        if (!node.isVisible()) return "";
        const auto* const text = dynamic_cast<const ui::Text*>(&node);
        std::string all = text ? text->getString() + " " : "";
        for (const RefPtr<Node>& child : node.getChildren()) all += textsIn(*child);
        return all;
    }
};

}  // namespace

TEST_F(Social, PlacesChangeWhileOneLooks) {
    enterWithEverything();
    tap("SnsNode");
    seconds(1.5f);
    add("PvpLeague_3", "CoinsNum", 700, nullptr);
    seconds(1.5f);
    picture("ranks");
    EXPECT_NE(read("TableViewPanel").find("我 700 "), std::string::npos);
    letWin("mei", 20000);
    seconds(1.5f);
    add("PvpLeague_3", "CoinsNum", 50000, nullptr);
    seconds(1.5f);
    picture("ranks-first");
    EXPECT_NE(read("TableViewPanel").find("1 我 50700 "), std::string::npos);

    for (int i = 0; i < 70; ++i) {
        others.emplace_back(std::make_unique<Player>(*server))->logIn("player" + std::to_string(i));
        server->setProfile(others.back()->id, R"({"RanksNum":200})");
    }
    tap("ButtonFriends");
    seconds(1);
    picture("ranks-friends");
    tap("ButtonWorld");
    seconds(1);
    picture("ranks-world");
    EXPECT_NE(read("TableViewPanel").find("71 我 0 "), std::string::npos);
    tap("ButtonNormal");
    seconds(0.5f);
    tap("NetGroupButton");
    seconds(0.5f);
    picture("ranks-groups");
}

TEST_F(Social, TheMenuTellsWhatHasHappened) {
    enterWithEverything();
    add("PvpLeague_3", "CoinsNum", 10000, nullptr);
    letWin("mei", 20000);
    seconds(1);
    returnToMenu();
    picture("rank-changing");
    waitFor("ContinueButton");
    picture("rank-changed");
    EXPECT_NE(read("TableViewPanel").find("1 mei 20000 2 我 10000 "), std::string::npos);
    tap("ContinueButton");
    seconds(1);

    server->endSeason();
    seconds(1);
    returnToMenu();
    picture("period-over");
    tap("ContinueButton");
    seconds(2);
    picture("period-group");
    const int before = balance("CoinsNum");
    tap("ContinueButton");
    seconds(2);
    picture("period-chest");
    EXPECT_GT(balance("CoinsNum"), before);
    returnToMenu();
    EXPECT_FALSE(see("ContinueButton"));
}
