#pragma once

#include <array>
#include <string>
#include <vector>

#include "simulation/control/MatchRules.h"

// One of those who play a tournament.
struct PlayerInfo {
    int nameId = 0;  // of a computer opponent; 0 for the player
    int rank = 0;    // in trophies
    bool male = true;
    std::string name;
    std::array<int, 7> scoreRounds = {};  // who wins has more than the other
};

// 32 play in eight groups of four: everybody meets everybody there in three rounds. Two of each group go on to the
// knockout of four more. Who meets whom follows from the draw and the scores, so nothing else is kept.
//
// The functions take an entrant's place in the draw, which is 0 for the player, and a round from 0 on. Those before
// the given round have been decided.
namespace tournament {

using Entrants = std::vector<PlayerInfo>;  // in the order of the draw
using Pair = std::array<int, 2>;

inline constexpr int entrants = 32, groupSize = 4;
inline constexpr int groupRounds = 3, rounds = 7;

int getGroupPoints(const PlayerInfo& entrant);
// The best first.
std::array<int, groupSize> rankGroup(const Entrants& all, int group);

// In the order of their places: the winners of two that follow each other meet next.
std::vector<Pair> getPairs(const Entrants& all, int round);
// -1 when he is out.
int getEnemy(const Entrants& all, int entrant, int round);

// The stronger one wins nine of ten; the roll is one of a hundred.
bool winsFirst(const PlayerInfo& first, const PlayerInfo& second, int roll);
// By chance, except for the player's own match and those that have a result.
void decideRound(Entrants& all, int round);

// What a match of the player's gives him and his opponent.
Score getScores(int round, bool win, bool quit, Score sets);

// It gets longer with its difficulty, from 0 on, and after the group stage.
MatchLength getTournamentLength(int difficulty, int round);

// What he has reached before this round, or after the last one: nothing for the groups, 3 for the champion.
int getPrize(const Entrants& all, int round);

// The chest for it.
int caculateTournamentChest(int prize);
// For a match. Consolation can be left out.
int caculateCoin(bool win, bool onlyForWinners = false);

// Who has just failed three times meets easier ones.
int getDrawnDifficulty(int chosen, int failures);
// The level of the ladder that somebody with so many trophies has reached, from 1 on.
int getRankLvl(int cups);
// Chance picks trophies that belong to a level, or an opponent who plays there.
int getRankBetweenLvl(int level);
int getAIWithRank(int cups);

}  // namespace tournament
