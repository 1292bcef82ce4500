#include "match/PlayGroundMgr.h"

#include "economy/league/League2021Layer.h"
#include "match/GameModes.h"

namespace {

// By the highest league that the player has unlocked; losing trophies doesn't lock it again.
std::string leagueGround() { return std::to_string(League2021Layer::getRankLevel() + 1); }

}  // namespace

std::string PlayGroundMgr::getInGamePlayGroundCsbName() {
    const GameModeRow& row = getGameMode(Global::In().gameMode);
    const bool final = row.finalCourt && Global::In().tournamentRound >= totalRounds;
    const std::string ground = final ? row.finalCourt : row.court ? row.court : leagueGround();
    return "GameBg/GameBgNode" + ground + ".csb";
}

std::string PlayGroundMgr::getPrepareAndSummaryPlayGroundFileName() {
    const auto background = getGameMode(Global::In().gameMode).background;
    return background ? background() : "MenuBg/MenuBg" + leagueGround() + ".png";
}
