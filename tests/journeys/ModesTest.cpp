// The cup, the world cup and the monthly pass, from the menu on.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Input.h"
#include "modes/cup2022/Cup2022ListLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/control/CharacterData.h"
#include "tests/journeys/ModeJourney.h"

namespace {

class CupJourney : public ModeJourney {
protected:
    // Leaves the test on the page of the first chapter, where ButtonPk starts a match. The stored
    // progress makes the cup accessible from the menu.
    void openFirstChapter() {
        enterGameWith(
            {{key::gamesPlayed, 7}, {key::unlockedLeague, 1}, {key::leagueTrophies, ",300,0,0,0,0,0,0,0,0,0"}});
        waitAndTap("ButtonCup");
        waitAndTap("Panel");
    }
};

}  // namespace

TEST_F(CupJourney, RefusedTicketIsNotOfferedForSale) {
    openFirstChapter();
    // Set up after the page has opened, so that the refusal meets the payment of the ticket and
    // not a value stored while entering.
    server->refuseNext(command::storeValues, result::unavailable);
    waitAndTap("ButtonPk");
    waitAndTap("YES");
    // This button appears when no tickets are left. A refused payment must not be mistaken for
    // that.
    EXPECT_FALSE(findVisible("ButtonBuy"));
}

TEST_F(CupJourney, ChapterUnlocksItsSkill) {
    openFirstChapter();
    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    // Plays one match from the chapter page. If the tickets have run out, it buys new ones and
    // taps ButtonPk a second time, since the first tap led to the offer instead of a match.
    const auto play = [this](bool win) {
        waitAndTap("ButtonPk");
        waitSeconds(1);
        if (findVisible("ButtonBuy")) {  // no tickets are left
            saveScreenshot("cup-tickets");
            tap("ButtonBuy");
            waitAndTap("clickPanel");
            waitAndTap("ButtonPk");
        }
        finishMatch(win);
    };
    play(false);
    waitFor("ButtonPk");
    const Vec2 buttonPosition = middleOf("ButtonPk") + Vec2{0, 34};  // where the result screen had its button
    for (int i = 0; i < 3; ++i) {
        waitSeconds(0.25f);
        tap(buttonPosition);  // double clicks must not start the next match
    }
    waitSeconds(1);
    // One match has been paid, which leaves 4 tickets. Had one of the extra taps started another,
    // there would be fewer.
    EXPECT_EQ(cup.GetTicketTotal(), 4);
    EXPECT_EQ(cup.GetPlayPosByItem(0), 0);
    for (int opponent = 0; opponent < 9; ++opponent) {
        // The defeat above left the position at 0. From here each win moves it on by one, through
        // the opponents 0 to 8.
        EXPECT_EQ(cup.GetPlayPosByItem(0), opponent);
        play(true);
    }
    // Nine wins cost nine tickets: the 4 that were left and 5 bought on the way.
    EXPECT_EQ(cup.GetTicketTotal(), 0);
    EXPECT_EQ(text("rankNameText"), "北京");
    waitAndTap("button");

    // Only the new skill is equipped. The last equipped skill can't be removed.
    waitAndTap("ButtonClose");
    waitAndTap("ButtonSkill");
    waitFor("skillTxt");
    const auto tapSkill = [this](int row) {
        waitSeconds(0.3f);
        // The rows are 87 units apart, so row 1 is tapped 87 units below the first button found.
        tap(middleOf("equipBtn") - Vec2{0, 87.0f * float(row)});
    };
    // The taps build on each other: row 0 is tried before and after row 1, so its second tap meets
    // a different state.
    for (const int row : {0, 1, 0}) tapSkill(row);
    saveScreenshot("cup-skills");
    waitAndTap("BackBtn");
    waitSeconds(2);
    EXPECT_EQ(cup.GetAllInstallSkill(), std::vector({0, 1001, 0, 0, 0}));

    // The wins used up the tickets, so one is stored for the next match.
    setStored({{key::boughtCupTickets, 1}});
    reenterGame();
    waitAndTap("ButtonCup");
    waitFor("NameText");
    // Opens the entry with index 1 directly, without looking for its panel in the list.
    Cup2022ListLayer::Inst->openDetailUI(1);
    waitAndTap("ButtonPk");
    waitFor("btnPanel", 20);
    waitSeconds(1);
    // Adds the progress in one go instead of earning it in rallies; 100 must be enough to make the
    // next smash a power hit.
    match().getPlayer()->addSkillProgress(100);
    EXPECT_TRUE(match().getPlayer()->isPowerHitSmash());
    waitSeconds(1);
    saveScreenshot("cup-skill-played");
}

TEST_F(ModeJourney, WorldCupUnlocksTheCountrySuits) {
    enterGameWith({{key::gamesPlayed, 7}, {key::unlockedLeague, 9}, {key::worldCupCountry, 12}});
    waitAndTap("ButtonLobby");
    waitAndTap("buttonGreen");  // agrees to the terms
    waitSeconds(2);
    // Changed in the client's own data before the page opens, so that its label has to deal with a
    // long name.
    NetDataCenter::getInstance()->getUserInfo().Name = "独孤求败羽毛球少年";
    tap("PanelWorldCup");
    waitSeconds(2);
    saveScreenshot("worldcup-almost");
    // Country 12 is the one stored above. Country 13 is then chosen on the same screen, to show
    // that a second run can follow a finished one.
    for (const int country : {12, 13}) {
        tap("stage" + std::to_string(country));
        waitAndTap("tryBtn");
        EXPECT_LT(waitFor("Player_label")->getContentSize().height, 50) << "a long name must fit one line";
        for (int round = 0; round < WorldCupRun::rounds; ++round) {
            // Each won round must lead back to this button, and the last one to the button that
            // collects the suit.
            waitAndTap("Play_btn");
            finishMatch(true);
        }
        waitAndTap("Coolect_btn");
        waitSeconds(3);
        saveScreenshot("worldcup-collected");
        waitAndTap("clickPanel");
        const int suit = WorldCupSystem::getCountrySuitId(country);
        // Collecting must also put the suit on, so in the second run the suit of country 13 has to
        // be worn although that of 12 was put on before.
        EXPECT_TRUE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, suit)->isWorn());
    }
    waitSeconds(1);
    saveScreenshot("worldcup-won");
    waitAndTap("BackBtn");
    waitFor("PanelWorldCup");
}

TEST_F(ModeJourney, PassRewardsAreClaimedOnce) {
    enterGameWith({{key::gamesPlayed, 7}, {key::passLevel, 3}});
    const int coins = balance("CoinsNum");
    waitAndTap("BtnLevelPass");
    waitSeconds(1);
    const Vec2 reward = middleOf("FNode");
    Input::In().touch(1, TouchPhase::Began, reward);
    // The finger moves just 10 units and is lifted near the place where it began. Even so small a
    // movement must count as a drag and not as a tap.
    Input::In().touch(1, TouchPhase::Moved, reward - Vec2{10, 0});
    waitSeconds(0.3f);  // a resting finger stops the inertia
    Input::In().touch(1, TouchPhase::Ended, reward - Vec2{10, 0});
    waitSeconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins) << "dragging the track must not claim a reward";
    // The second tap must not pay again: the balance below may grow by the amount of one reward
    // only.
    for (int i = 0; i < 2; ++i) tap("FNode");
    waitAndTap("clickPanel");
    waitSeconds(1);
    // The amount is read from the configuration, so the check follows it when the rewards change.
    EXPECT_EQ(balance("CoinsNum"), coins + LevelsPass2021Layer::readJsonConfig()[0].fCnt);
    tap("PNode");
    EXPECT_TRUE(findVisible("tipText")) << "a tip must say that this reward needs the pass";
}

TEST_F(ModeJourney, PassLevelCostsDiamonds) {
    enterGameWith({{key::gamesPlayed, 7}, {key::passLevel, 3}});
    const int diamonds = balance("DiamondsNum");
    waitAndTap("BtnLevelPass");
    waitSeconds(1);
    tap("buyGem");
    waitAndTap("ButtonBuy");
    waitSeconds(2);
    // One level is bought at its price, which takes the stored level 3 to 4.
    EXPECT_EQ(balance("DiamondsNum"), diamonds - LevelPass::levelPrice);
    EXPECT_EQ(text("TextLevel"), "4");
    saveScreenshot("pass-bought");
}
