// Screens that no button leads to.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "dormant/account/HostCalls.h"
#include "dormant/account/Statistics.h"
#include "dormant/developers/DebugLayer.h"
#include "dormant/economy/Chests.h"
#include "dormant/gifts/GiftSkin2022Layer.h"
#include "dormant/gifts/LayerLottery2021.h"
#include "dormant/gifts/Lottery.h"
#include "dormant/match/CountDown.h"
#include "dormant/rooms/VsOverLayer.h"
#include "dormant/worldcup/WorldCupChooseSuitLayer.h"
#include "dormant/worldcup/WorldCupChooseTeamLayer.h"
#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "match/GameLayer.h"
#include "match/hud/VersusLayer.h"
#include "menu/MainLayer5.h"
#include "modes/worldcup/WorldCupMatchLayer.h"
#include "online/VSCmdCenter.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/control/CharacterData.h"
#include "tests/journeys/WholeGame.h"
#include "tests/server/Rival.h"

namespace {

constexpr int skin = 417;  // a suit, by its resource id

// A player with seven games, a finished tutorial and 1000 coins, and if wanted a rival in the same
// process. Waiting goes through steps(), so the rival plays on while the test waits.
class Dormant : public WholeGame {
protected:
    Dormant() {
        // The first entry creates the player on the server. Only then can his values be set, and
        // the second entry makes the game load them.
        enterGame();
        server->setValues(player, R"({"totalGameV3X":7,"newTutorialStep":12})");
        server->setProfile(player, R"({"CoinsNum":1000})");
        enterAgain();
        seconds(1);
    }
    ~Dormant() override { mei = nullptr; }
    void steps(int count) override {
        while (count-- > 0) {
            // Steps are made one at a time so that the rival gets her turn at every tenth. Steps
            // taken before she exists aren't counted.
            WholeGame::steps(1);
            if (mei && ++passed % 10 == 0) mei->play();
        }
    }
    void press(const std::string& button) {
        waitFor(button);
        seconds(1);  // until it stands
        tap(button);
    }
    // The cast is to a reference, so an element of another kind throws and fails the test instead
    // of giving a null pointer.
    std::string text(const std::string& name) { return dynamic_cast<ui::Text&>(*waitFor(name)).getString(); }
    bool isEnabled(const std::string& name) { return dynamic_cast<ui::Button&>(*waitFor(name)).isEnabled(); }

    std::unique_ptr<Rival> mei;

private:
    int passed = 0;
};

}  // namespace

TEST_F(Dormant, PlayersAreCountedIn) {
    Global::In().gameMode = GameMode::Training;
    const RefPtr<VersusLayer> versus = make<VersusLayer>();
    Director::In().replaceScene(createScene(versus));
    seconds(0.5f);
    // The count runs on a screen that is already shown. After 1.4 seconds it stands at "Two", and
    // the hit button proves that a match follows.
    countDown(*versus);
    seconds(1.4f);
    picture("counted-in");
    EXPECT_TRUE(see("Two"));
    waitFor("hitShort", 8);
}

TEST_F(Dormant, PlayersMeetInRoomsAndPlayForCoins) {
    Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Rooms)));
    press("plusBtn_L");
    // One press raises the bet to 100, and the button is disabled there, so this player can't
    // offer more.
    EXPECT_EQ(text("goldNumTxt"), "100");
    EXPECT_FALSE(isEnabled("plusBtn_L"));
    press("hostBtn");
    press("cancelBtn");
    // Leaving the room takes a moment: right after the cancellation he can't open another, a
    // second later he can.
    EXPECT_FALSE(isEnabled("hostBtn")) << "he sits in a room";
    seconds(1);
    EXPECT_TRUE(isEnabled("hostBtn"));
    press("hostBtn");
    waitFor("cancelBtn");
    // This time the room is left open while the page is closed. Coming back must not show it as
    // his.
    press("CloseBtn");
    seconds(1);
    Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Rooms)));
    seconds(3);
    EXPECT_FALSE(see("cancelBtn")) << "who goes gives up his room";

    mei = std::make_unique<Rival>(*server, "mei");
    // The rival opens her room by a message to the server, without a screen. Her bet of 300 and
    // her rank of 77 are chosen to be recognised later in the list and in the result.
    mei->say(C2SCreateDeskRoot{.data = {.DeskOpts = {.goldNum = 300}, .playerData = {.id = mei->id, .ranking = 77}}});
    waitFor("joinBtn");
    picture("rooms");
    EXPECT_EQ(text("rankNumTxt"), "77");
    press("joinBtn");
    waitFor("btnPanel", 30);

    // The bet of the room changes hands; the guest reads his own score first.
    const int coins = balance("CoinsNum");
    // The host's score comes first in the arguments, so 2 and 1 are shown to the guest as 1:2. He
    // has lost, and pays the 300 of the rival's room, not the 100 he had offered himself.
    Director::In().replaceScene(createScene(VsOverLayer::create(2, 1)));
    seconds(2);
    picture("rooms-over");
    EXPECT_EQ(text("ScoreTxt"), "1:2");
    EXPECT_EQ(text("goldNum"), "-300");
    waitFor("ButtonMatch");
    EXPECT_EQ(balance("CoinsNum"), coins - 300);
}

// The last reward is for who owns the suit.
TEST_F(Dormant, AnAnnouncedSuitIsTriedToTheEnd) {
    // The league is unlocked on the server, so the game must be entered again before the event is
    // set up.
    server->setValues(player, R"({"LeagueTrophyUNLOCK":1})");
    enterAgain();
    ActivityConfigDataSingleton& events = *ActivityConfigDataSingleton::getInstance();
    const std::string opponent = R"({"rank":1,"aiid":1,"skin":)" + std::to_string(skin) + "}";
    // The times reach from 1 to far ahead, so the event is running whenever the test is. The suit
    // under trial is also worn by its three opponents.
    events.initParams(Json::parse(R"({"activeConfig":[{"activeId":5,"skinId":)" + std::to_string(skin) +
                                  R"(,"startTime":1,"endTime":2000000000,"rewardRid1":"101x70","rewardRid2":"101x80",
                                  "rewardRid3":"102x9","AI1":)" +
                                  opponent + R"(,"AI2":)" + opponent + R"(,"AI3":)" + opponent + "}]}"));
    const auto open = [this] {
        seconds(1);
        openPopUp(GiftSkin2022Layer::create());
        seconds(1);
    };
    // Each match replaces the scene, so the event has to be opened again for the next one.
    for (int match = 0; match < 3; ++match) {
        open();
        if (match == 0) picture("event-2022");
        tap("BtnPk");
        waitFor("btnPanel", 30);
        seconds(1);
        // Ends the match as won without playing it. The cast relies on the game layer being the
        // first child of the running scene.
        dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front())
            .delayShowGameOver(true, false);
        press("getBtn");
        waitFor("ButtonMatch");
    }
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");
    open();
    picture("event-2022-played");
    // After three matches there is nobody left to challenge, and the lock shows that one reward is
    // still withheld.
    EXPECT_FALSE(see("BtnPk"));
    EXPECT_TRUE(see("Lock"));
    tap("item1");
    seconds(1);
    // Exactly the 70 of the first reward arrive. The second reward of 80 isn't added by the same
    // tap, and the diamonds stay as they were.
    EXPECT_EQ(balance("CoinsNum"), coins + 70);
    EXPECT_EQ(balance("DiamondsNum"), diamonds);
}

TEST_F(Dormant, EachPrizeOfTheOldLotteryIsWonOnce) {
    openPopUp(LayerLottery2021::create());
    press("FreeLotteryButton");
    seconds(1);
    picture("lottery-turning");
    seconds(6);
    picture("lottery-won");
    EXPECT_EQ(Lottery::getLeftReward(), 4);
    tapIfThere("clickPanel");
    seconds(1);
    EXPECT_FALSE(isEnabled("VideoLotteryButton")) << "the next turn takes a while";
    // A 1 marks a prize already won, so only the third of five is left. Setting the time of the
    // last draw to 0 ends the wait for the next turn.
    server->setValues(player, R"({"lotterySysGetInfo":"11011","lastDrawTime":0})");
    enterAgain();
    openPopUp(LayerLottery2021::create());
    EXPECT_FALSE(isEnabled("FreeLotteryButton"));
    press("VideoLotteryButton");
    seconds(10);
    EXPECT_TRUE(Lottery::isAllGeted());
    // With prizes 0 and 4 gone, 1, 2 and 3 remain with weight 1 each, so draws 0, 1 and 2 pick
    // them in turn and 2 gives prize 3. With none gone, the first four take draws 0 to 3 and prize
    // 4 takes 4 to 99.
    EXPECT_EQ(pickPrize({1, 1, 1, 1, 96}, "10001", 2), 3);
    EXPECT_EQ(pickPrize({1, 1, 1, 1, 96}, "00000", 99), 4);
}

TEST_F(Dormant, SuitsOfTheWorldCupAreBoughtLentAndWorn) {
    server->setValues(player, R"({"WorldCupCurCountryId":4})");
    server->setProfile(player, R"({"DiamondsNum":400})");
    enterAgain();
    const auto suitOf = [](int country) {
        return EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, WorldCupSystem::getCountrySuitId(country));
    };
    // Reads what the character in the match wears, not what the menu has stored, so it is asked
    // after play() has brought up a match.
    const auto wornSuit = [] { return Global::In().playerCharacter->role.equips[EQUIP_SUIT].equipId; };
    const auto play = [this] {
        press("Play_btn");
        waitFor("btnPanel", 20);
        seconds(1);
    };

    openPopUp(WorldCupChooseSuitLayer::create());
    seconds(1);
    picture("worldcup-suits");
    EXPECT_EQ(text("countryNameText"), "中国");
    // Two quick taps must buy the suit once: 300 of the 400 diamonds are gone. The 100 left don't
    // pay for the suit of country 5, which is tried next.
    for (int i = 0; i < 2; ++i) tap("buyBtn");
    press("clickPanel");
    seconds(1);
    EXPECT_TRUE(suitOf(4)->isOwned());
    EXPECT_EQ(balance("DiamondsNum"), 100);
    tap("buyBtn");
    seconds(0.5f);
    picture("worldcup-suit-too-dear");
    EXPECT_FALSE(suitOf(5)->isOwned());
    press("useBtn");
    play();
    EXPECT_EQ(wornSuit(), suitOf(4)->index);

    // Entering again shows that the bought suit is still the chosen one when the last match of
    // this test begins.
    enterAgain();
    openPopUp(WorldCupChooseTeamLayer::create());
    waitFor("useBtn");
    tap("rightBtn");
    seconds(1);
    picture("worldcup-team");
    EXPECT_EQ(text("countryNameText"), "韩国");
    const Vec2 banner = middleOf("countryPages");
    // Dragging to the left turns to the next team and dragging to the right comes back, so the
    // test ends on the team it started from, the one tried on below.
    for (const float way : {-130.0f, 130.0f}) {
        drag(banner, banner + Vec2{way, 0});
        EXPECT_EQ(text("countryNameText"), way < 0 ? "日本" : "韩国");
    }
    press("tryBtn");
    play();
    // The suit of country 5 is worn though it was never bought. The following match must return to
    // the suit of country 4.
    EXPECT_EQ(wornSuit(), suitOf(5)->index);
    Director::In().replaceScene(createScene(WorldCupMatchLayer::create()));
    play();
    EXPECT_EQ(wornSuit(), suitOf(4)->index) << "it was lent for one match";
}

TEST_F(Dormant, DevelopersWinWithoutPlaying) {
    Director::In().replaceScene(createScene(DebugLayer::create()));
    seconds(1);
    picture("developers");
    // Taken before the tap, as the win is settled without a match to wait for. Only a gain is
    // checked, not its size.
    const int before = balance("CoinsNum");
    tap("playThenWinBtn");
    seconds(3);
    picture("developers-won");
    EXPECT_GT(balance("CoinsNum"), before);
}

TEST_F(Dormant, StatisticsHearOfEachKindOfEquipment) {
    // Kinds 0 and 7 lie just outside the range and 6 is its last value, so only one of the three
    // calls may be reported.
    for (const int kind : {0, 6, 7}) uploadEquipID(kind);
    const std::string calls = Files::read(profile.path + "calls.log"), event = "trackAjustEvent(equip-";
    EXPECT_NE(calls.find(event + "6)"), std::string::npos);
    // The first and the last occurrence are the same, so there is exactly one such event in the
    // log.
    EXPECT_EQ(calls.find(event), calls.rfind(event)) << "there are six";
}

TEST_F(Dormant, TheHostDoesMoreThanItIsAskedFor) {
    using namespace hostCalls;
    const std::string log = profile.path + "calls.log";
    // The log already holds calls from entering the game. Only what is added after this length is
    // compared, and it must match in both content and order.
    const size_t before = Files::read(log).size();
    closeHomeAd();
    hideBanner();
    callUpDialog(1);
    sendSuggestion("more courts");
    showLeaderBoard();
    trackUserAdd({{"matches", 1}});
    trackUserSetOnce({{"first_day", 3}});
    // The three questions are joined by &&, so a false answer would also keep the later ones out
    // of the log and break the comparison below.
    EXPECT_TRUE(hasNetworkPermission() && isPushOpen() && isLotteryEnalbe());
    EXPECT_EQ(getCountryCode(), "cn");
    EXPECT_EQ(getAndroidPackageName(), "com.valdro.brelkit");
    // The host knows this call as shareWebPage, with the platform as the number 2. Its answer
    // comes later, so the test plays on until the callback is heard.
    inviteFriends("title", "words", "picture", "link", SharePlatform::Moments, note("shared"));
    EXPECT_EQ(Files::read(log).substr(before), R"(closeHomeAd()
hideBanner()
callUpDialog(1)
sendSuggestion(more courts)
showLeaderboard()" + Settings::In().leaderboard + R"()
trackUserAdd({matches=1})
trackUserSetOnce({first_day=3})
hasNetworkPermission()
isPushOpen()
isLotteryEnalbe()
getCountryCode()
getAndroidPackageName()
shareWebPage(title, words, picture, link, 2)
)");
    playUntil([this] { return heard == "shared "; });
}

TEST_F(Dormant, TheChestThatMattersMostIsChosen) {
    const RefPtr<MenuChest> page = MenuChest::create();
    Director::In().replaceScene(createScene(page));
    seconds(1);
    // The choice goes from none, with the slots empty, to slot 0 when two chests have arrived, and
    // to slot 1 when that one is being unlocked.
    EXPECT_EQ(selectDefaultChestSlot(*page), MenuChest::none);
    for (const int chest : {1, 2}) {
        OpenChestDataManager::getInstance()->insertChestInfoModelIntoChestSlot_network(chest, 0, note("won"));
    }
    // Both insertions answer through callbacks. Asking the page earlier could find a slot still
    // empty.
    playUntil([this] { return heard == "won won "; });
    seconds(2);
    EXPECT_EQ(selectDefaultChestSlot(*page), 0);
    page->clickedBlankArea();
    ChestSlotOperations::startToUnlockChest_network(1, [](bool) {});
    seconds(1);
    EXPECT_EQ(selectDefaultChestSlot(*page), 1);
    // The button to open at once belongs to a chest that is being unlocked, so it shows that the
    // page follows the selection.
    EXPECT_TRUE(see("Button_OpenNowVideo"));
}
