// Modes that pay the same to everybody.

#include "NetSystem/connection/Batch.h"
#include "core/tables/Tables.h"
#include "dormant/tournament/Tournament.h"
#include "match/CaculateTools.h"
#include "match/GameOverLayer.h"
#include "match/settlement/Settlement.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "progress/friends/SnsDataSingleton.h"
#include "progress/worldcup/WorldCupSystem.h"

void CaculateTools::gameOverTournament(bool win, GameOverLayer& screen) {
    const Batch batch("gameOverTournament");
    otherModeGameOverStatiscs(win);
    giveCoins(screen, caculateCoin(win, 0, false), "gamereward");
    Tournament::In().setGameResult_network(win, screen.quit, screen.sets);
}

void CaculateTools::gameOverBomb(bool win, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    const Batch batch("gameOverWorldCup");
    otherModeGameOverStatiscs(win);
    givePkScore(screen, win ? prizes.bombPkScoreWon : prizes.bombPkScoreLost, "gamereward");
}

void CaculateTools::gameOverWorldCup(bool win, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    const Batch batch("gameOverWorldCup");
    otherModeGameOverStatiscs(win);
    WorldCupSystem::setGameResult_network(win);
    givePkScore(screen, win ? prizes.worldCupPkScoreWon : prizes.worldCupPkScoreLost, "worldCupReward");
}

// The trial counts whoever won.
void CaculateTools::gameOverSkinActivity(bool win, GameOverLayer& screen) {
    const Batch batch("gameOverLevel");
    matchOverStatics(win);
    payDrinks();
    giveCoins(screen, win ? 100 : 20, "skinMode");
    ActivityConfigDataSingleton::getInstance()->UpGradleSkinActivityLevel();
}

void CaculateTools::gameOverVsFriend(bool win, int sets, GameOverLayer& screen) {
    const cfg::CommConfig& prizes = cfg::Tables::In().common();
    const int won = sets == 3 ? prizes.pkScoreThreeGames : prizes.pkScoreOneGame;
    const Batch batch("gameOverVsFriend");
    countGame(win);
    SnsDataSingleton::getInstance()->addPkCount(1, nullptr);
    givePkScore(screen, win ? won : 1, "friend");
}
