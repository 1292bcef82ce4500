// The modes with screens of their own: into each match and back, until everything is won.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Input.h"
#include "modes/cup2022/Cup2022ListLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/control/CharacterData.h"
#include "tests/journeys/Cups.h"

TEST_F(Cups, AChapterIsWonAndItsSkillIsPlayed) {
    enterWith(R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":1,"LeagueTrophyDatas":",300,0,0,0,0,0,0,0,0,0",
                  "newTutorialStep":12})");
    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    press("ButtonCup");
    press("Panel");

    // A refusal by the server isn't taken for a lack of tickets.
    server->refuseNext("401", 402);
    press("ButtonPk");
    press("YES");
    EXPECT_FALSE(see("ButtonBuy"));

    // Plays one match from the cup screen to its result. If the ticket shop opens instead, it buys
    // tickets, closes the reward and starts again, so callers needn't count tickets.
    const auto play = [this](bool win) {
        press("ButtonPk");
        seconds(1);
        if (see("ButtonBuy")) {  // the tickets are used up
            picture("cup-tickets");
            tap("ButtonBuy");
            press("clickPanel");
            press("ButtonPk");
        }
        finish(win);
    };
    play(false);
    waitFor("ButtonPk");
    // Computed once, before the taps. They must not start another match, which would cost a ticket
    // and change the count checked below.
    const Vec2 covered = middleOf("ButtonPk") + Vec2{0, 34};  // where the result had its button
    for (int i = 0; i < 3; ++i) {
        seconds(0.25f);
        tap(covered);  // he is impatient
    }
    seconds(1);
    EXPECT_EQ(cup.GetTicketTotal(), 4);
    // A defeat costs a ticket but doesn't move the player on to the next opponent.
    EXPECT_EQ(cup.GetPlayPosByItem(0), 0);
    for (int opponent = 0; opponent < 9; ++opponent) {
        // Before each match, the position equals the number of opponents beaten so far, so each
        // win must advance it by exactly one.
        EXPECT_EQ(cup.GetPlayPosByItem(0), opponent);
        play(true);
    }
    // The nine wins used up the 4 tickets left after the defeat and 5 bought ones.
    EXPECT_EQ(cup.GetTicketTotal(), 0);
    EXPECT_EQ(text("rankNameText"), "北京");
    press("button");

    // Only the new skill is equipped. The last equipped skill can't be removed.
    press("ButtonClose");
    press("ButtonSkill");
    waitFor("skillTxt");
    const auto tapSkill = [this](int row) {
        seconds(0.3f);
        // Finds one button by name and reaches the others by distance: rows are 87 units apart and
        // y grows upwards, so row 1 lies 87 below row 0.
        tap(middleOf("equipBtn") - Vec2{0, 87.0f * float(row)});
    };
    for (const int row : {0, 1, 0}) tapSkill(row);
    picture("cup-skills");
    press("BackBtn");
    seconds(2);
    // After the three taps, exactly one of the five places is filled.
    EXPECT_EQ(cup.GetAllInstallSkill(), std::vector({0, 1001, 0, 0, 0}));

    // Changes the value on the server, so the game must be entered again before it takes effect.
    server->setValues(player, R"({"Cup2022Power":1})");
    enterAgain();
    press("ButtonCup");
    waitFor("NameText");
    Cup2022ListLayer::Inst->openDetailUI(1);
    press("ButtonPk");
    waitFor("btnPanel", 20);
    seconds(1);
    // A progress of 100 is enough to make the skill ready at once, without playing rallies for it.
    match().getPlayer()->addSkillProgress(100);
    EXPECT_TRUE(match().getPlayer()->isPowerHitSmash());
    seconds(1);
    picture("cup-skill-played");
}

TEST_F(Cups, TheWorldCupIsWon) {
    enterWith(R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":9,"newTutorialStep":12,"WorldCupCurCountryId":12})");
    press("ButtonLobby");
    press("buttonGreen");  // agrees to the terms
    seconds(2);
    // Set before the world cup opens, so that its screens are built with this name of nine wide
    // characters.
    NetDataCenter::getInstance()->getUserInfo().Name = "独孤求败羽毛球少年";
    tap("PanelWorldCup");
    seconds(2);
    picture("worldcup-almost");
    // The player starts at stage 12. Stage 13 can be tapped only because winning the first one has
    // opened it.
    for (const int country : {12, 13}) {
        tap("stage" + std::to_string(country));
        press("tryBtn");
        EXPECT_LT(waitFor("Player_label")->getContentSize().height, 50) << "a long name stays in its line";
        for (int round = 0; round < WorldCupRun::rounds; ++round) {
            press("Play_btn");
            finish(true);
        }
        press("Coolect_btn");
        seconds(3);
        picture("worldcup-collected");
        press("clickPanel");
        const int suit = WorldCupSystem::getCountrySuitId(country);
        // Collecting the prize must also put the suit on, not just add it to the player's things.
        EXPECT_TRUE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, suit)->isWorn());
    }
    seconds(1);
    picture("worldcup-won");
    press("BackBtn");
    waitFor("PanelWorldCup");
}

TEST_F(Cups, ThePassPaysEachRewardOnce) {
    enterWith(R"({"totalGameV3X":7,"newTutorialStep":12,"LevelPassLevel":3})");
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");
    press("BtnLevelPass");
    seconds(1);
    const Vec2 reward = middleOf("FNode");
    // A drag of 10 units that begins and ends near the middle of the reward. It must count as
    // scrolling, although the finger is lifted over a button.
    Input::In().touch(1, TouchPhase::Began, reward);
    Input::In().touch(1, TouchPhase::Moved, reward - Vec2{10, 0});
    seconds(0.3f);  // otherwise it would glide on
    Input::In().touch(1, TouchPhase::Ended, reward - Vec2{10, 0});
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins) << "who drags the track takes nothing";
    // The second tap follows at once and must not pay again: the balance below allows for the
    // first reward's amount only once.
    for (int i = 0; i < 2; ++i) tap("FNode");
    press("clickPanel");
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + LevelsPass2021Layer::readJsonConfig()[0].fCnt);
    tap("PNode");
    EXPECT_TRUE(see("tipText")) << "that one needs the pass";

    tap("buyGem");
    press("ButtonBuy");
    seconds(2);
    // The bought level costs levelPrice once and raises the pass from level 3 to 4.
    EXPECT_EQ(balance("DiamondsNum"), diamonds - LevelPass::levelPrice);
    EXPECT_EQ(text("TextLevel"), "4");
    picture("pass-bought");
}
