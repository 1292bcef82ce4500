#pragma once

#include "NetSystem/NetModels/S2CRoles.h"

// The parameters of one computer opponent.
struct AIStrategyData : S2CAIStrategyData {
    // From the config table; id -1 takes any opponent of the rank. An unknown one has zeros and no style.
    void initWithRank(int rank, int id);
    // As the matchmaking server chose it.
    void initWithAIData(const S2CAIStrategyData& data) { S2CAIStrategyData::operator=(data); }
};
