// Settles modes whose rewards don't depend on the opponent.

#include "NetSystem/connection/Batch.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "core/tables/Tables.h"
#include "match/CaculateTools.h"
#include "match/GameOverLayer.h"
#include "match/settlement/Settlement.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"

void CaculateTools::gameOverBomb(bool win, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    const Batch batch("gameOverWorldCup");
    // Counts the game without raising matchesPlayed, so the league's special first and second
    // matches are still to come.
    otherModeGameOverStatiscs(win);
    givePkScore(screen, win ? prizes.bombPkScoreWon : prizes.bombPkScoreLost, "gamereward");
}

void CaculateTools::gameOverWorldCup(bool win, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    const Batch batch("gameOverWorldCup");
    otherModeGameOverStatiscs(win);
    // The cup's own result goes out in addition to the general counters, within the same batch
    // scope.
    WorldCupSystem::setGameResult_network(win);
    givePkScore(screen, win ? prizes.worldCupPkScoreWon : prizes.worldCupPkScoreLost, "worldCupReward");
}

// The trial advances after a defeat, too.
void CaculateTools::gameOverSkinActivity(bool win, GameOverLayer& screen) {
    const Batch batch("gameOverLevel");
    // Unlike the bomb and world cup modes, this counts as a full match. It raises matchesPlayed,
    // which the league reads to find a player's first two matches, and moves the V3X streaks.
    matchOverStatics(win);
    deductUsedDrinks();
    giveCoins(screen, win ? 100 : 20, "skinMode");
    ActivityConfigDataSingleton::UpGradleSkinActivityLevel(Global::In().skinEvent);
}

void CaculateTools::gameOverVsFriend(bool win, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    // Only a match of exactly three sets pays the larger-format prize; other lengths use the
    // one-game prize. The loser gets 1 point.
    const int won = screen.setsPerMatch == 3 ? prizes.pkScoreThreeGames : prizes.pkScoreOneGame;
    const Batch batch("gameOverVsFriend");
    // Called directly, because a match against a friend changes no streak.
    countGame(win);
    SnsDataSingleton::getInstance()->addPkCount(1, nullptr);
    givePkScore(screen, win ? won : 1, "friend");
}
