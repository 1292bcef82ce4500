#pragma once

#include "NetSystem/store/OnlineParamCenter.h"

// Remote parameters of a match by its number, counted from 1; the last value holds for all later matches. Training, and
// matches without remote parameters, use fixed values.
namespace matchParams {

int getAIhitNum(const OnlineParam& params, int match);
int getAISmashNum(const OnlineParam& params, int match);
float getBirdieSpeedCtr(const OnlineParam& params, int match);
Vec2 getShortDis(const OnlineParam& params, int match);
Vec2 getLongDis(const OnlineParam& params, int match);
// Whether the player's A/B test group can double the reward of a match.
bool isGameOverRewardTypeDouble(const OnlineParam& params);

}  // namespace matchParams
