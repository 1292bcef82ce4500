#include "match/PlayGroundMgr.h"

#include <algorithm>

#include "core/Global.h"
#include "match/CaculateTools.h"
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
    const std::string ground = "GameBg/GameBgNode";
    switch (Global::In().gameMode) {
        case GameMode::Training: return ground + "Training.csb";
        case GameMode::Tournament:
            return ground + (Global::In().tournamentRound > 2 ? "WorldCup.csb" : "Tournament.csb");
        case GameMode::WorldCup: return ground + "WorldCup.csb";
        case GameMode::OnlineRoom: return ground + "Tournament.csb";
        case GameMode::GoldPig:
        case GameMode::Cup2022:
        case GameMode::SkinTrial: return ground + "1.csb";
        default: return ground + leagueGround() + ".csb";
    }
}

std::string PlayGroundMgr::getPrepareAndSummaryPlayGroundFileName() {
    if (Global::In().gameMode == GameMode::WorldCup) return "MenuBg/MenuBgWorldCup.png";
    return "MenuBg/MenuBg" + leagueGround() + ".png";
}
