#pragma once

#include "NetSystem/NetModels/MatchRooms.h"

namespace server {

// False when a player's data can't come from an unmodified game.
bool isPlausible(const C2SLoginData& data);
S2CRoles roleOf(int player, const C2SLoginData& data);

// The strategy of a computer opponent of this rank: the one with this id, or else a random one.
S2CAIStrategyData strategyOf(int rank, int id);

// A computer opponent for a league match: the requested one, or a random one of the player's league.
S2CStartMatchData findComputer(const C2SStartMatchData& request);

}  // namespace server
