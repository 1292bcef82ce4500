#include "dormant/developers/MatchLevers.h"
#include "dormant/match/PassingBirdie.h"
#include "dormant/worldcup/WorldCupDress.h"
#include "match/GameLayer.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "tests/game/BareMatch.h"
#include "tests/journeys/Gallery.h"

// As a photographer wants it.
TEST_F(Journey, TheCourtIsLeftToItself) {
    const RefPtr<GameLayer> match = startMatch(GameMode::League);
    seconds(4);
    for (const auto hide : {hideTopUI, hidePause, hideSmash}) hide(*match->gameUI);
    for (const char* name : {"eduNodeLeft", "eduNodeRight", "smashBtn", "pauseBtn"}) EXPECT_FALSE(see(name)) << name;
    for (const char* name : {"ScorePanel", "hitLong", "leftBtn"}) EXPECT_TRUE(see(name)) << name;
    fastWinGameOver(*match);
    seconds(1);
    EXPECT_TRUE(see("rewardPanel"));
    EXPECT_EQ(std::pair(match->playerSets, match->opponentSets), std::pair(1, 0));
}

TEST_F(Gallery, ATeamWearsOneDesign) {
    for (const bool male : {true, false}) {
        const RefPtr<PlayerAnimate> figure = PlayerAnimate::create();
        figure->setPosition({male ? 400.0f : 700.0f, 100});
        setWorldCupDress(figure->getSkeleton(), "Champion", male);
        room->addChild(figure);
    }
    seconds(0.5f);
    picture("team");
}

TEST_F(Gallery, AShuttleLeavesNothingBehind) {
    const size_t before = room->getChildren().size();
    const RefPtr<PassingBirdie> birdie = PassingBirdie::create(room);
    birdie->setTrailType(TrailType::Shark);
    EXPECT_EQ(room->getChildren().size(), before + 4);
    birdie->removeAll();
    EXPECT_EQ(room->getChildren().size(), before);
}
