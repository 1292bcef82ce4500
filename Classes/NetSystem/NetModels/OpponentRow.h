#pragma once

#include "NetSystem/NetModels/S2CRoles.h"
#include "kit/Sqlite.h"

// Reads a computer opponent from the config database, which game and server share. Without a row, all values are 0 or
// empty.
S2CAIStrategyData readOpponent(const SqliteRows& row);
