/*
 * Plays the list of rooms from both sides: first the player opens and closes rooms of his own,
 * then he joins the room of a second player. This rival is simulated in the same process and gets
 * his turns from the fixture's steps, so he acts only while the test is waiting.
 */
#include "dormant/rooms/VsOverLayer.h"
#include "dormant/tests/journeys/Dormant.h"
#include "menu/MainLayer5.h"
#include "tests/server/Rival.h"

namespace {

class Rooms : public Dormant {
protected:
    ~Rooms() override { rival = nullptr; }
    void runSteps(int count) override {
        while (count-- > 0) {
            Dormant::runSteps(1);
            // The rival plays at each tenth step, for instance 3 times in 30 steps. The counter
            // outlives the call, so many short waits move him on as well as a long one.
            if (rival && ++stepCount % 10 == 0) rival->play();
        }
    }

    std::unique_ptr<Rival> rival;

private:
    int stepCount = 0;
};

}  // namespace

TEST_F(Rooms, RoomMatchIsPlayedForABet) {
    Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Rooms)));
    waitAndTap("plusBtn_L");
    // 100 is the lowest bet, which is why the button that lowers it is now disabled.
    EXPECT_EQ(text("goldNumTxt"), "100");
    EXPECT_FALSE(isEnabled("plusBtn_L"));
    waitAndTap("hostBtn");
    waitAndTap("cancelBtn");
    EXPECT_FALSE(isEnabled("hostBtn")) << "a player can have only one room";
    waitSeconds(1);
    EXPECT_TRUE(isEnabled("hostBtn"));
    waitAndTap("hostBtn");
    waitFor("cancelBtn");
    waitAndTap("CloseBtn");
    waitSeconds(1);
    Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Rooms)));
    waitSeconds(3);
    EXPECT_FALSE(findVisible("cancelBtn")) << "closing the list closes the player's room";

    rival = std::make_unique<Rival>(*server, "mei");
    // The bet of 300 and the rank 77 differ from the player's own values, so they are recognized
    // in the list and in the result.
    rival->send(
        C2SCreateDeskRoot{.data = {.DeskOpts = {.goldNum = 300}, .playerData = {.id = rival->id, .ranking = 77}}});
    waitFor("joinBtn");
    saveScreenshot("rooms");
    EXPECT_EQ(text("rankNumTxt"), "77");
    waitAndTap("joinBtn");
    waitFor("btnPanel", 30);

    // The bet is transferred. A guest's own score comes first.
    const int coins = balance("CoinsNum");
    // The result is opened directly instead of playing to the end. The guest has lost 1:2 here and
    // pays the bet of 300.
    Director::In().replaceScene(createScene(VsOverLayer::create(2, 1)));
    waitSeconds(2);
    saveScreenshot("rooms-over");
    EXPECT_EQ(text("ScoreTxt"), "1:2");
    EXPECT_EQ(text("goldNum"), "-300");
    waitFor("ButtonMatch");
    EXPECT_EQ(balance("CoinsNum"), coins - 300);
}
