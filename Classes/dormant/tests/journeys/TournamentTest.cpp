/*
 * Plays the tournament through its own screens, from the choice of a difficulty over the draw and
 * the matches to the reward. The Tournament singleton holds the entrants, and the current round is
 * kept in Global and in the store. The long test restarts the game in between to show that the
 * draw is restored from what was saved. Smaller tests cover quitting, reading an entrant from the
 * database and the red envelopes.
 */
#include <set>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "dormant/tests/journeys/Dormant.h"
#include "dormant/tournament/SocketSendMsgUtils_TournamentInfo.h"
#include "dormant/tournament/Tournament.h"
#include "dormant/tournament/TournamentDifficutyLayer.h"
#include "dormant/tournament/TournamentLayer.h"
#include "economy/GameDataBaseManager.h"

namespace {

// No button of the game opens the tournament's screens.
void openTournament() { Director::In().replaceScene(createScene(TournamentLayer::create())); }

}  // namespace

TEST_F(Dormant, QuittingEndsTheTournament) {
    const int coins = balance("CoinsNum");
    openPopUp(TournamentDifficutyLayer::create());
    waitAndTap("Difficulty_1");
    saveScreenshot("tournament-entry");
    waitAndTap("StartBtn");
    waitSeconds(2);
    saveScreenshot("tournament-drawn");
    // Entering costs 50 coins at this difficulty, taken when the draw is made.
    EXPECT_EQ(balance("CoinsNum"), coins - 50);
    waitAndTap("playBtn");
    finishMatch(false);
    waitAndTap("BackBtn");
    waitAndTap("QuitBtn");
    waitSeconds(2);
    saveScreenshot("tournament-quit");
    // After quitting, the same button no longer starts a match but leads back to the menu's panel.
    waitAndTap("playBtn");
    waitFor("PanelWorldCup");
    EXPECT_FALSE(Tournament::In().isDrawn());
}

TEST_F(Dormant, EntrantIsReadFromADatabaseRow) {
    PlayerInfo entrant;
    // The query renames its columns to the names that are read and fills in fixed values, so the
    // results are known for any row.
    initPlayerInfo(entrant, GameDataBaseManager::getInstance()->getQuery(
                                "SELECT ID AS nameId, 0 AS male, 120 AS rank, 2 AS scoreRound7 FROM AIDress"));
    EXPECT_FALSE(entrant.name.empty() || entrant.male);
    EXPECT_EQ(entrant.rank, 120);
    // The column names count rounds from 1 and the array from 0, so scoreRound7 lands at index 6.
    EXPECT_EQ(entrant.scoreRounds[6], 2);
}

TEST_F(Dormant, EachRedEnvelopeIsTakenOnce) {
    // The ids are given out in order, and 0 means that none is left.
    for (const int id : {1, 2, 3, 4, 0}) EXPECT_EQ(Tournament::getNewRedBagBlockID(), id);
}

// Restarts the game before the semi-finals.
TEST_F(Dormant, TournamentIsPlayedFromTheDrawToTheTitle) {
    openTournament();
    waitSeconds(1);
    // A result that arrives before anything is drawn must not disturb the tournament started
    // below, which still has to begin at round 0.
    Tournament::In().setGameResult_network(true, false, {2, 0});
    openPopUp(TournamentDifficutyLayer::create());
    waitAndTap("StartBtn");
    waitSeconds(1);
    // A set keeps equal names once, so its size shows that no entrant was drawn twice.
    std::set<std::string> names;
    for (const PlayerInfo& entrant : Tournament::In().getEntrants()) names.insert(entrant.name);
    EXPECT_EQ(names.size(), size_t(tournament::entrants));
    for (int round = 0; round < tournament::rounds; ++round) {
        EXPECT_EQ(Global::In().tournamentRound, round);
        if (round == 5) {
            // Kept from before the restart. The same pairs must come back, and a new draw would
            // show as a difference.
            const auto pairs = tournament::getPairs(Tournament::In().getEntrants(), round);
            waitSeconds(1);
            reenterGame();
            // The screen is opened only when the saved tournament has been loaded.
            tournamentPreLoad([&](bool succeeded) { succeeded ? openTournament() : ADD_FAILURE(); });
            waitSeconds(2);
            saveScreenshot("tournament-knockout");
            EXPECT_EQ(tournament::getPairs(Tournament::In().getEntrants(), round), pairs);
            SocketSendMsgUtils_TournamentTeamInfo::sendMsg_getAllTournamentTeamInfo(
                "test", [&](bool, const auto& rows) {
                    // Stops here if rows are missing, since the next line reads rows 26 and 27.
                    ASSERT_EQ(rows.size(), 30u);
                    // The knockout rounds follow each other with 16, 8, 4 and 2 entrants, 30 rows
                    // in all. The semi-finals start at row 16 + 8 = 24, so their second pair is in
                    // rows 26 and 27.
                    EXPECT_EQ(std::pair(rows[26].teamid, rows[27].teamid), std::pair(pairs[1][0], pairs[1][1]));
                });
            // The answer comes later, and its callback refers to pairs, so the wait has to be
            // inside this block.
            waitSeconds(1);
        }
        waitAndTap("playBtn");
        finishMatch(true);
    }
    waitAndTap("rewardBtn");
    waitSeconds(3);
    saveScreenshot("tournament-won");
    waitAndTap("clickPanel");
    waitAndTap("playBtn");
    waitFor("PanelWorldCup");
    EXPECT_EQ(store().getDataForKey(key::tournamentsWon), 1);
    // -1 means that no tournament is running, so the title also ends it.
    EXPECT_EQ(store().getDataForKey(key::tournamentRound), -1);
}
