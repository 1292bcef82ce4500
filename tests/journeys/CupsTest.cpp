// The ways to play that lead through screens of their own: into each match and back, until everything is won.

#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Director.h"
#include "engine/ui/Text.h"
#include "match/GameLayer.h"
#include "modes/cup2022/Cup2022DataSingleton.h"
#include "modes/worldcup/WorldCupLayer2020.h"
#include "modes/worldcup/WorldCupSystem.h"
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
        dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()).delayShowGameOver(win, false);
        press("getBtn");
    }
    std::string text(const std::string& name) { return dynamic_cast<ui::Text&>(*waitFor(name)).getString(); }
};

}  // namespace

TEST_F(Cups, AChapterIsWonAndItsSkillIsPlayed) {
    enterWith(R"({"totalGameV3X":7,"LeagueTrophyUNLOCK":1,"LeagueTrophyDatas":",300,0,0,0,0,0,0,0,0,0",
                  "newTutorialStep":12,"Cup2022Power":6})");
    const Cup2022DataSingleton& cup = *Cup2022DataSingleton::getInstance();
    press("ButtonCup");
    press("Panel");
    press("ButtonPk");
    finish(false);
    waitFor("ButtonPk");
    EXPECT_EQ(cup.GetTicketTotal(), 10);
    EXPECT_EQ(cup.GetPlayPosByItem(0), 0);
    for (int opponent = 0; opponent < 9; ++opponent) {
        EXPECT_EQ(cup.GetPlayPosByItem(0), opponent);
        press("ButtonPk");
        finish(true);
    }
    waitFor("rankNameText");
    seconds(1);
    picture("cup-passed");
}
