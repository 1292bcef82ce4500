/*
 * Copies one row of a query result into an S2CAIStrategyData, column by column.
 */
#include "NetSystem/NetModels/OpponentRow.h"

S2CAIStrategyData readOpponent(const SqliteRows& row) {
    S2CAIStrategyData strategy;
    // Each column has the name of its field, given as a string that the compiler cannot check. A
    // new field in S2CAIStrategyData needs a line here too, or it keeps its default for every
    // opponent.
    strategy.id = row.getInt("id");
    strategy.rank = row.getInt("rank");
    strategy.endurance = row.getInt("endurance");
    strategy.precision = row.getInt("precision");
    strategy.moveSpeed = row.getInt("moveSpeed");
    strategy.minJumpSmashCnt = row.getInt("minJumpSmashCnt");
    strategy.maxJumpSmashCnt = row.getInt("maxJumpSmashCnt");
    strategy.minDriveHitCnt = row.getInt("minDriveHitCnt");
    strategy.maxDriveHitCnt = row.getInt("maxDriveHitCnt");
    strategy.minSuccessHitCnt = row.getInt("minSuccessHitCnt");
    strategy.missHitRate = row.getInt("missHitRate");
    strategy.highLineRate = row.getInt("highLineRate");
    strategy.getSmashMissRate = row.getInt("getSmashMissRate");
    strategy.reactFrame = row.getInt("reactFrame");
    strategy.strategyName = row.getText("strategyName");
    return strategy;
}
