#pragma once

#include <vector>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// A running tournament, as the server keeps it.
namespace NetModelSpace {

// An entrant.
struct TournamentInfoModel : NetModel_abstract {
    int teamId = 0;  // position in the draw
    int nameId = 0;  // id of a computer opponent; 0 for the player
    int rank = 0;    // trophies
    int male = 0;
    int enemyId = 0;  // the next opponent's teamId; -1 if there is none
    std::vector<int> scoreRounds;
    JSON_FIELDS(teamId, nameId, rank, male, enemyId, scoreRounds)
};

struct TournamentInfoModelsContainer : NetModel_abstract {
    std::vector<TournamentInfoModel> tournamentInfoModels;
    JSON_FIELDS(tournamentInfoModels)
};

// A place in the knockout bracket.
struct TournamentTeamInfoModel : NetModel_abstract {
    int team = 0;    // number of places in this round
    int ID = 0;      // number of the place in this round, from 0
    int teamid = 0;  // teamId of the entrant in it
    JSON_FIELDS(team, ID, teamid)
};

struct TournamentTeamInfoModelsContainer : NetModel_abstract {
    std::vector<TournamentTeamInfoModel> tournamentTeamInfoModels;
    JSON_FIELDS(tournamentTeamInfoModels)
};

}  // namespace NetModelSpace
