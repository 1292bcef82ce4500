/*
 * Picks the remote value that belongs to a match number, with a fixed fallback for each parameter.
 * All number getters go through one template, so they share the rules for training, empty lists
 * and late matches.
 */
#include "dormant/match/MatchParams.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "simulation/Global.h"

namespace {

// With the list {4, 5, 6}, match 2 gives 5 and match 9 gives 6. The check for an empty list must
// stay ahead of back().
template <class T> T pick(const std::vector<T>& list, int match, T inTraining) {
    if (Global::In().gameMode == GameMode::Training || list.empty()) return inTraining;
    const size_t index = size_t(match) - 1;
    return index < list.size() ? list[index] : list.back();
}

}  // namespace

int matchParams::getAIhitNum(const OnlineParam& params, int match) { return pick(params.AIHitNum, match, 4); }
int matchParams::getAISmashNum(const OnlineParam& params, int match) { return pick(params.AISmashNum, match, 2); }
float matchParams::getBirdieSpeedCtr(const OnlineParam& params, int match) {
    return pick(params.birdieSpeed, match, 1.f);
}
Vec2 matchParams::getShortDis(const OnlineParam& params, int match) {
    return pick(params.shortHitDis, match, Vec2{40, 180});
}
Vec2 matchParams::getLongDis(const OnlineParam& params, int match) {
    return pick(params.longHitDis, match, Vec2{40, 160});
}

// Every data version other than "A" reads the setting of group B.
bool matchParams::isGameOverRewardTypeDouble(const OnlineParam& params) {
    const bool isGroupA = NetDataCenter::getInstance()->getUserInfo().OnlineDataVersion == "A";
    return (isGroupA ? params.A : params.B) == "Double";
}
