#pragma once

#include "NetSystem/NetModels/S2CRoles.h"
#include "kit/Sqlite.h"

// A computer opponent from the config data, which game and server both have. One that isn't there has zeros.
S2CAIStrategyData readOpponent(const SqliteRows& row);
