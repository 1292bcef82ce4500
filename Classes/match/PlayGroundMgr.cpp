#include "match/PlayGroundMgr.h"

#include <algorithm>

#include "match/CaculateTools.h"
#include "match/GameModes.h"
#include "simulation/control/CharacterData.h"

namespace {

// The league's number, from 1 on.
std::string leagueGround() {
    const CharacterData* player = Global::In().playerCharacter;
    const int level = player ? CaculateTools::getRankLvl(int(player->role.ranking)) : 1;
    return std::to_string(std::clamp(level, 1, 10));
}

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
