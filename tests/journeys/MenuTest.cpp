#include "tests/journeys/WholeGame.h"

namespace {

class Menu : public WholeGame {};

}  // namespace

TEST_F(Menu, LeadsEverywhereAndBack) {
    enterGame();
    seconds(2);
    picture("menu-newcomer");
    EXPECT_FALSE(see("ShopNode"));
    tap("ButtonEquip");
    seconds(1);
    picture("menu-locked");

    server->setValues(player, R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":2,"newTutorialStep":12})");
    enterAgain();
    seconds(2);
    picture("menu");
    tap("ButtonEquip");
    seconds(1.5f);
    picture("menu-equipment");
    press(KeyBack);
    seconds(1.5f);
    EXPECT_TRUE(see("ButtonMatch"));
    picture("menu-again");
}
