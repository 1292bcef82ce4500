// What OnlineParamCenter knows about single matches.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "simulation/Global.h"

namespace {

// Matches count from 1: in a list of three, match 2 takes the second entry and match 5 the last.
// Match 0 wraps to a huge index and also takes the last. Training and empty lists give
// `inTraining`.
template <class T> T pick(const std::vector<T>& list, int match, T inTraining) {
    if (Global::In().gameMode == GameMode::Training || list.empty()) return inTraining;
    const size_t place = size_t(match) - 1;
    return place < list.size() ? list[place] : list.back();
}

}  // namespace

int OnlineParamCenter::getAIhitNum(int match) const { return pick(param.AIHitNum, match, 4); }
int OnlineParamCenter::getAISmashNum(int match) const { return pick(param.AISmashNum, match, 2); }
// The fallback must have exactly the type of the list's elements, hence 1.f, or T can't be
// deduced.
float OnlineParamCenter::getBirdieSpeedCtr(int match) const { return pick(param.birdieSpeed, match, 1.f); }
Vec2 OnlineParamCenter::getShortDis(int match) const { return pick(param.shortHitDis, match, Vec2{40, 180}); }
Vec2 OnlineParamCenter::getLongDis(int match) const { return pick(param.longHitDis, match, Vec2{40, 160}); }

bool OnlineParamCenter::isGameOverRewardTypeDouble() const {
    const bool isGroupA = NetDataCenter::getInstance()->getUserInfo().OnlineDataVersion == "A";
    // Every version other than "A" uses the parameter of group B.
    return (isGroupA ? param.A : param.B) == "Double";
}
