// The ways to play that lead through screens of their own: into each match and back, until everything is won.

#include <set>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "dormant/commands/SocketSendMsgUtils_TournamentInfo.h"
#include "dormant/tournament/Tournament.h"
#include "dormant/tournament/TournamentDifficutyLayer.h"
#include "dormant/tournament/TournamentLayer.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/ui/Text.h"
#include "match/GameLayer.h"
#include "modes/cup2022/Cup2022ListLayer.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/control/CharacterData.h"
#include "tests/journeys/WholeGame.h"

namespace {

class Cups : public WholeGame {
protected:
    void enterWith(const std::string& values) {
        enterGame();
        server->setValues(player, values);
        enterAgain();
        seconds(1);
    }
    void press(const std::string& button) {
        waitFor(button);
        seconds(1);  // until it stands
        tap(button);
    }
    // The match that has just begun ends, and the player goes on from its result.
    void finish(bool win) {
        waitFor("btnPanel", 20);
        seconds(1);
        ++(win ? match().playerSets : match().opponentSets);
        match().delayShowGameOver(win, false);
        press("getBtn");
    }
    GameLayer& match() { return dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()); }
    std::string text(const std::string& name) { return dynamic_cast<ui::Text&>(*waitFor(name)).getString(); }
};

}  // namespace

TEST_F(Cups, AChapterIsWonAndItsSkillIsPlayed) {
    enterWith(R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":1,"LeagueTrophyDatas":",300,0,0,0,0,0,0,0,0,0",
                  "newTutorialStep":12})");
    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    press("ButtonCup");
    press("Panel");

    // A refusal has nothing to do with his tickets.
    server->refuseNext("401", 402);
    press("ButtonPk");
    press("YES");
    EXPECT_FALSE(see("ButtonBuy"));

    const auto play = [this](bool win) {
        press("ButtonPk");
        seconds(1);
        if (see("ButtonBuy")) {  // he has run out of tickets
            picture("cup-tickets");
            tap("ButtonBuy");
            press("clickPanel");
            press("ButtonPk");
        }
        finish(win);
    };
    play(false);
    waitFor("ButtonPk");
    EXPECT_EQ(cup.GetTicketTotal(), 4);
    EXPECT_EQ(cup.GetPlayPosByItem(0), 0);
    for (int opponent = 0; opponent < 9; ++opponent) {
        EXPECT_EQ(cup.GetPlayPosByItem(0), opponent);
        play(true);
    }
    EXPECT_EQ(cup.GetTicketTotal(), 0);
    EXPECT_EQ(text("rankNameText"), "北京");
    press("button");

    // He plays with the new skill alone. The old one can't be put away before there is another.
    press("ButtonClose");
    press("ButtonSkill");
    waitFor("skillTxt");
    const auto tapSkill = [this](int row) {
        seconds(0.3f);
        tap(middleOf("equipBtn") - Vec2{0, 87.0f * float(row)});
    };
    for (const int row : {0, 1, 0}) tapSkill(row);
    picture("cup-skills");
    press("BackBtn");
    seconds(2);
    EXPECT_EQ(cup.GetAllInstallSkill(), std::vector({0, 1001, 0, 0, 0}));

    server->setValues(player, R"({"Cup2022Power":1})");
    enterAgain();
    press("ButtonCup");
    waitFor("NameText");
    Cup2022ListLayer::Inst->openDetailUI(1);
    press("ButtonPk");
    waitFor("btnPanel", 20);
    seconds(1);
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
    NetDataCenter::getInstance()->getUserInfo().Name = "独孤求败羽毛球少年";
    tap("PanelWorldCup");
    seconds(2);
    picture("worldcup-almost");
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
        EXPECT_TRUE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_SUIT, suit)->isOwned());
    }
    seconds(1);
    picture("worldcup-won");
    press("BackBtn");
    waitFor("PanelWorldCup");
}

// No button leads there. In between the game is closed.
TEST_F(Cups, TheTournamentIsWon) {
    const auto open = [] { Director::In().replaceScene(createScene(TournamentLayer::create())); };
    enterWith(R"({"totalGameV3X":7,"newTutorialStep":12})");
    const int coins = balance("CoinsNum");
    openPopUp(TournamentDifficutyLayer::create());
    press("Difficulty_1");
    picture("tournament-entry");
    press("StartBtn");
    seconds(2);
    picture("tournament-drawn");
    EXPECT_EQ(balance("CoinsNum"), coins - 50);
    press("playBtn");
    finish(false);
    press("BackBtn");
    press("QuitBtn");
    seconds(2);
    picture("tournament-quit");
    press("playBtn");
    waitFor("PanelWorldCup");
    EXPECT_FALSE(Tournament::In().isDrawn());

    open();
    seconds(1);
    Tournament::In().setGameResult_network(true, false, {2, 0});
    openPopUp(TournamentDifficutyLayer::create());
    press("StartBtn");
    seconds(1);
    std::set<std::string> names;
    for (const PlayerInfo& entrant : Tournament::In().getEntrants()) names.insert(entrant.name);
    EXPECT_EQ(names.size(), size_t(tournament::entrants));
    PlayerInfo entrant;
    initPlayerInfo(entrant, GameDataBaseManager::getInstance()->getQuery(
                                "SELECT ID AS nameId, 0 AS male, 120 AS rank, 2 AS scoreRound7 FROM AIDress"));
    EXPECT_FALSE(entrant.name.empty() || entrant.male);
    EXPECT_EQ(entrant.rank + entrant.scoreRounds[6], 122);
    for (const int id : {1, 2, 3, 4, 0}) EXPECT_EQ(Tournament::getNewRedBagBlockID(), id);
    for (int round = 0; round < tournament::rounds; ++round) {
        EXPECT_EQ(Global::In().tournamentRound, round);
        if (round == 5) {
            const auto pairs = tournament::getPairs(Tournament::In().getEntrants(), round);
            seconds(1);
            enterAgain();
            tournamentPreLoad([&](bool succeeded) { succeeded ? open() : ADD_FAILURE(); });
            seconds(2);
            picture("tournament-knockout");
            EXPECT_EQ(tournament::getPairs(Tournament::In().getEntrants(), round), pairs);
            SocketSendMsgUtils_TournamentTeamInfo::sendMsg_getAllTournamentTeamInfo(
                "test", [&](bool, const auto& rows) {
                    ASSERT_EQ(rows.size(), 30u);
                    EXPECT_EQ(std::pair(rows[26].teamid, rows[27].teamid), std::pair(pairs[1][0], pairs[1][1]));
                });
            seconds(1);
        }
        press("playBtn");
        finish(true);
    }
    press("rewardBtn");
    seconds(3);
    picture("tournament-won");
    press("clickPanel");
    press("playBtn");
    waitFor("PanelWorldCup");
    EXPECT_EQ(UserDefaultNetDataCenter::getInstance()->getDataForKey(key::tournamentsWon), 1);
    EXPECT_EQ(UserDefaultNetDataCenter::getInstance()->getDataForKey(key::tournamentRound), -1);
}

TEST_F(Cups, ThePassPaysEachRewardOnce) {
    enterWith(R"({"totalGameV3X":7,"newTutorialStep":12,"LevelPassLevel":3})");
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");
    press("BtnLevelPass");
    seconds(1);
    const Vec2 reward = middleOf("FNode");
    Input::In().touch(1, TouchPhase::Began, reward);
    Input::In().touch(1, TouchPhase::Moved, reward - Vec2{10, 0});
    seconds(0.3f);  // it would glide on
    Input::In().touch(1, TouchPhase::Ended, reward - Vec2{10, 0});
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins) << "who drags the track takes nothing";
    for (int i = 0; i < 2; ++i) tap("FNode");
    press("clickPanel");
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + LevelsPass2021Layer::readJsonConfig()[0].fCnt);
    tap("PNode");
    EXPECT_TRUE(see("tipText")) << "that one needs the pass";

    tap("buyGem");
    press("ButtonBuy");
    seconds(2);
    EXPECT_EQ(balance("DiamondsNum"), diamonds - LevelPass::levelPrice);
    EXPECT_EQ(text("TextLevel"), "4");
    picture("pass-bought");
}
