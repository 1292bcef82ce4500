/*
 * Checks the tools for developers: settling or starting matches from the debug menu, granting
 * pieces, local equipment, forgetting seen leagues and hiding parts of the display. The tests call
 * a tool and then compare balances, equipment, stored keys or visible elements with what was there
 * before. The count of shown ads is checked here too.
 */
#include "dormant/account/Statistics.h"
#include "dormant/developers/DebugLayer.h"
#include "dormant/developers/MatchDebug.h"
#include "dormant/economy/EquipTools.h"
#include "dormant/tests/journeys/Dormant.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "modes/league/LeagueScreen.h"
#include "simulation/Global.h"
#include "tests/game/HeadlessMatch.h"

TEST_F(Dormant, DebugMenuSettlesAMatchWithoutPlaying) {
    Director::In().replaceScene(createScene(DebugLayer::create()));
    waitSeconds(1);
    saveScreenshot("debug-menu");
    const int before = balance("CoinsNum");
    tap("playThenWinBtn");
    waitSeconds(3);
    saveScreenshot("debug-menu-won");
    EXPECT_GT(balance("CoinsNum"), before);
}

TEST_F(Dormant, DebugFunctionGrantsPieces) {
    const Equip_abstract* const racket = EquipDataManager::getInstance()->getEquipPtr(EQUIP_RACKET, 2);
    // The number is copied, because the racket behind the pointer is updated in place and read
    // again through the same pointer.
    const int before = racket->pieces;
    DebugLayer::testAddPiece(racket);
    waitFor("clickPanel");
    EXPECT_EQ(racket->pieces, before + 100);
}

TEST_F(Dormant, WithoutAServerThePlayerOwnsOnlyBasicEquipment) {
    equipTools::initFakedNetworkDataForLocalPlay();
    EXPECT_FALSE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_RACKET, 2)->isOwned());
    EXPECT_TRUE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_RACKET, 0)->isWorn());
}

TEST_F(Dormant, DebugFunctionStartsACupMatch) {
    DebugLayer::storyModeCallBack();
    waitFor("btnPanel", 30);
}

TEST_F(Dormant, ShownAdsAreCountedUntilThePlayerSignsOut) {
    // The ads are announced as plain events, so nothing has to be shown. Signing in again must
    // start the count at 0.
    for (int i = 0; i < 2; ++i) Events::notifications().dispatch("AdShowed");
    EXPECT_EQ(getAdsShowTimes(), 2);
    reenterGame();
    EXPECT_EQ(getAdsShowTimes(), 0);
}

TEST_F(Dormant, DebugFunctionForgetsSeenLeagues) {
    const std::string seenKey = LeagueScreen::getSeenKey("0");
    // Creating the screen is enough to mark league 0 as seen. Without this check first, the one
    // after clearing could pass with nothing to clear.
    Director::In().replaceScene(createScene(LeagueScreen::create()));
    EXPECT_TRUE(KeyValueStore::getBool(seenKey));
    debugClearAnimRecord();
    EXPECT_FALSE(KeyValueStore::getBool(seenKey) || KeyValueStore::getBool(LeagueScreen::getSeenKey("init")));
}

TEST_F(Journey, DebugFunctionsHidePartsOfTheHudAndWinTheMatch) {
    const RefPtr<GameLayer> match = startMatch(GameMode::League);
    waitSeconds(4);
    // Each function hides its own part. The score panel, a hit button and a movement button are
    // looked for afterwards, to show that no more than that is gone.
    for (const auto hide : {hideTopUI, hidePause, hideSmash}) hide(*match->gameUI);
    for (const char* name : {"eduNodeLeft", "eduNodeRight", "smashBtn", "pauseBtn"})
        EXPECT_FALSE(findVisible(name)) << name;
    for (const char* name : {"ScorePanel", "hitLong", "leftBtn"}) EXPECT_TRUE(findVisible(name)) << name;
    fastWinGameOver(*match);
    waitSeconds(1);
    EXPECT_TRUE(findVisible("rewardPanel"));
    // The quick win has to leave a proper result, one set to none, besides opening the reward
    // panel.
    EXPECT_EQ(std::pair(match->playerSets, match->opponentSets), std::pair(1, 0));
}
