#include "simulation/ai/AIStrategyData.h"

#include "economy/GameDataBaseManager.h"
#include "kit/KeyValueStore.h"

void AIStrategyData::initWithRank(int newRank, int newId) {
    GameDataBaseManager& database = *GameDataBaseManager::getInstance();
    SqliteRows rows =
        newId == -1 ? database.getQuery("select * from AIStrategy where rank = ? order by random() limit 1", {newRank})
                    : database.getQuery("select * from AIStrategy where rank = ? and id = ?", {newRank, newId});
    S2CAIStrategyData row;
    row.rank = newRank;
    row.id = newId;
    row.endurance = rows.getInt("endurance");
    row.precision = rows.getInt("precision");
    row.moveSpeed = rows.getInt("moveSpeed");
    row.minJumpSmashCnt = rows.getInt("minJumpSmashCnt");
    row.maxJumpSmashCnt = rows.getInt("maxJumpSmashCnt");
    row.minDriveHitCnt = rows.getInt("minDriveHitCnt");
    row.maxDriveHitCnt = rows.getInt("maxDriveHitCnt");
    row.minSuccessHitCnt = rows.getInt("minSuccessHitCnt");
    row.missHitRate = rows.getInt("missHitRate");
    row.highLineRate = rows.getInt("highLineRate");
    row.getSmashMissRate = rows.getInt("getSmashMissRate");
    row.reactFrame = rows.getInt("reactFrame");
    row.strategyName = rows.getText("strategyName");
    initWithAIData(row);
}

void AIStrategyData::initWithAIData(const S2CAIStrategyData& data) {
    S2CAIStrategyData::operator=(data);
    checkShouldAIWin();
}

void AIStrategyData::checkShouldAIWin() { shouldAIWin = KeyValueStore::getInt("continueWinV3X") > 1; }
