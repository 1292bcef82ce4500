#pragma once

#include "NetSystem/NetModels/S2CRoles.h"

// The parameters of one computer opponent.
struct AIStrategyData : S2CAIStrategyData {
    // Reads the config table; id -1 takes a random opponent of the rank. An unknown one has zeros and no style.
    void initWithRank(int rank, int id);
    // Takes the data that the match server has sent.
    void initWithAIData(const S2CAIStrategyData& data) { S2CAIStrategyData::operator=(data); }
};
