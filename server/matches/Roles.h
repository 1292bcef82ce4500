#pragma once

#include "NetSystem/NetModels/MatchRooms.h"

namespace server {

// False when somebody says of himself what no game does.
bool isPlausible(const C2SLoginData& data);
S2CRoles roleOf(int player, const C2SLoginData& data);

// How a computer opponent of this rank plays: the one with this id, or else any.
S2CAIStrategyData strategyOf(int rank, int id);

// An opponent of the computer's for a league match: the one that the game asks for, or any of the player's league.
S2CStartMatchData findComputer(const C2SStartMatchData& asked);

}  // namespace server
