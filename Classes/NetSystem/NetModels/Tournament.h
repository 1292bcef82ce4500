#pragma once

#include <vector>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// A running tournament, as the server keeps it.
namespace NetModelSpace {

struct TournamentInfoModel : NetModel_abstract {
    int teamId = 0;  // the player's place in the draw
    int nameId = 0;
    int rank = 0;
    int male = 0;
    int enemyId = 0;
    std::vector<int> scoreRounds;
    JSON_FIELDS(teamId, nameId, rank, male, enemyId, scoreRounds)
};

struct TournamentInfoModelsContainer : NetModel_abstract {
    std::vector<TournamentInfoModel> tournamentInfoModels;
    JSON_FIELDS(tournamentInfoModels)
};

// The player at one place of the knockout bracket.
struct TournamentTeamInfoModel : NetModel_abstract {
    int team = 0;  // number of places in its round
    int ID = 0;
    int teamid = 0;
    JSON_FIELDS(team, ID, teamid)
};

struct TournamentTeamInfoModelsContainer : NetModel_abstract {
    std::vector<TournamentTeamInfoModel> tournamentTeamInfoModels;
    JSON_FIELDS(tournamentTeamInfoModels)
};

}  // namespace NetModelSpace
