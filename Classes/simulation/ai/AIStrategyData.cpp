/*
 * Loads a computer opponent's parameters from the config table, by rank and, if given, by id.
 */
#include "simulation/ai/AIStrategyData.h"

#include "NetSystem/NetModels/OpponentRow.h"
#include "economy/GameDataBaseManager.h"

void AIStrategyData::initWithRank(int newRank, int newId) {
    GameDataBaseManager& database = *GameDataBaseManager::getInstance();
    S2CAIStrategyData row = readOpponent(
        newId == -1 ? database.getQuery("select * from AIStrategy where rank = ? order by random() limit 1", {newRank})
                    : database.getQuery("select * from AIStrategy where rank = ? and id = ?", {newRank, newId}));
    // Stores the values asked for, so a random pick keeps id -1.
    row.rank = newRank;
    row.id = newId;
    initWithAIData(row);
}
