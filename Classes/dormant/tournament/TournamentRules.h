#pragma once

#include <array>
#include <string>
#include <vector>

#include "simulation/control/MatchRules.h"

// An entrant of a tournament.
struct PlayerInfo {
    int nameId = 0;  // id of a computer opponent; 0 for the player
    int rank = 0;    // in trophies
    bool male = true;
    std::string name;
    std::array<int, 7> scoreRounds = {};  // the winner of a round has the higher score
};

// 32 entrants. Eight groups of four play a round robin in three rounds, then the best two of each group four knockout
// rounds. All pairings are computed from the draw and the scores.
//
// The functions identify an entrant by the position in the draw, which is 0 for the player, and count rounds from 0.
// They expect that all rounds before the given one have been decided.
namespace tournament {

using Entrants = std::vector<PlayerInfo>;  // in the order of the draw
using Pair = std::array<int, 2>;

inline constexpr int entrants = 32, groupSize = 4;
inline constexpr int groupRounds = 3, rounds = 7;

int getGroupPoints(const PlayerInfo& entrant);
// The best first.
std::array<int, groupSize> rankGroup(const Entrants& all, int group);

// In bracket order: the winners of two consecutive pairs meet in the next round.
std::vector<Pair> getPairs(const Entrants& all, int round);
// -1 if the entrant is out.
int getEnemy(const Entrants& all, int entrant, int round);

// Decides a simulated match: if `roll`, from 0 to 99, is below 90, the entrant with more trophies wins.
bool isWonByFirst(const PlayerInfo& first, const PlayerInfo& second, int roll);
// Simulates the matches of a round, except for the player's own and those that have a result.
void simulateRound(Entrants& all, int round);

// The scores for the player's match: points in the group stage, sets in the knockout stage.
Score getScores(int round, bool win, bool quit, Score sets);

// Matches get longer with the difficulty, which counts from 0, and after the group stage.
MatchLength getTournamentLength(int difficulty, int round);

// The player's prize before this round, or after the last one: 0 in the group stage, 3 for the champion.
int getPrize(const Entrants& all, int round);

// The chest for a prize.
int caculateTournamentChest(int prize);
// Coins for a match. With `onlyForWinners`, a defeat brings none.
int caculateCoin(bool win, bool onlyForWinners = false);

// Lowers the chosen difficulty after three failures.
int getDrawnDifficulty(int chosen, int failures);
// The rank on the trophy ladder for this many trophies, counted from 1.
int getRankLvl(int cups);
// A random number of trophies within a rank.
int getRankBetweenLvl(int level);
// A random computer opponent of the rank for this many trophies.
int getAIWithRank(int cups);

}  // namespace tournament
