// Registers the tournament as a game mode.

#include "NetSystem/connection/Batch.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "dormant/tournament/Tournament.h"
#include "dormant/tournament/TournamentLayer.h"
#include "match/CaculateTools.h"
#include "match/GameModes.h"
#include "match/GameOverLayer.h"
#include "match/settlement/Settlement.h"
#include "simulation/Global.h"
#include "ui/base/Loading.h"

namespace {

// Runs as the mode's prepare step. The stored difficulty and the round in Global decide the
// length, so both must be current before a match starts.
void setLength(MatchSettings& settings) {
    const int difficulty = store().getDataForKey(key::tournamentDifficulty);
    settings.length = tournament::getTournamentLength(difficulty, Global::In().tournamentRound);
}

// Settles a finished match: 25 coins for a win, 10 for a defeat, then the result for the
// tournament. The batch lives until the function returns, so it spans the statistics, the coins
// and the result.
void gameOverTournament(bool win, GameOverLayer& screen) {
    const Batch batch("gameOverTournament");
    CaculateTools::otherModeGameOverStatiscs(win);
    giveCoins(screen, tournament::caculateCoin(win), "gamereward");
    Tournament::In().setGameResult_network(win, screen.quit, screen.sets);
}

// Leaving a match leads to this target. It creates a new TournamentLayer, whose init has the
// round's other matches simulated.
const Loading::Target target(Loading::Tournament, TournamentLayer::create);

const AtStart mode([] {
    changeGameMode(GameMode::Tournament) = {.mode = GameMode::Tournament,
                                            .court = "Tournament",
                                            .finalCourt = "WorldCup",
                                            .prepare = setLength,
                                            .offersRetry = true,
                                            .lostByQuitting = true,
                                            .settle = gameOverTournament,
                                            .leave = [] { Loading::fadeTo(Loading::Tournament); }};
});

}  // namespace
