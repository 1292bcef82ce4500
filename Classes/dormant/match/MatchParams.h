#pragma once

#include "NetSystem/store/OnlineParamCenter.h"

// What the tuning of the game says of single matches, which count from 1. Training has values of its own.
namespace matchParams {

int getAIhitNum(const OnlineParam& params, int match);
int getAISmashNum(const OnlineParam& params, int match);
float getBirdieSpeedCtr(const OnlineParam& params, int match);
Vec2 getShortDis(const OnlineParam& params, int match);
Vec2 getLongDis(const OnlineParam& params, int match);
// Whether the player's group may double its reward.
bool isGameOverRewardTypeDouble(const OnlineParam& params);

}  // namespace matchParams
