#include "match/CaculateTools.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <limits>

#include "core/JsonConfig.h"
#include "core/RandomCenter.h"
#include "match/GameModes.h"

int CaculateTools::getLvlRank(int level) {
    const auto& ranks = JsonConfig::rankDatas;
    return level >= 1 && level <= int(ranks.size()) ? ranks[level - 1].cupNum : 0;
}

int CaculateTools::getRankLvl(int cups) {
    const auto& ranks = JsonConfig::rankDatas;
    const auto reached = std::ranges::find_if(ranks.rbegin(), ranks.rend(),
                                              [cups](const RankData& rank) { return rank.cupNum <= cups; });
    return std::max(1, int(ranks.rend() - reached));
}

int CaculateTools::getRankBetweenLvl(int level) {
    const int64_t random = std::rand();
    if (level < 0) return int(random);
    const int64_t base = getLvlRank(level);
    const int64_t span = getLvlRank(level + 1) - base;
    return int(std::min<int64_t>(base + (span ? random % span : random), std::numeric_limits<int>::max()));
}

int CaculateTools::getAIWithRank(int cups) {
    const auto& ranks = JsonConfig::rankDatas;
    if (ranks.empty()) return 0;
    const RankData& rank = ranks[getRankLvl(cups) - 1];
    const int random = RandomCenter::In().getRandOfEvent(0, true);
    const int span = rank.AIRangeMax - rank.AIRangeMin;
    return rank.AIRangeMin + (span ? random % span : random);
}

int CaculateTools::caculateTournamentChest(int difficulty) {
    static constexpr int chests[] = {12, 13, 14, 15};
    return chests[std::clamp(difficulty, 0, 3)];
}

int CaculateTools::caculateCoin(bool win, int, bool flag) {
    if (win) return 25;
    return flag ? 0 : 10;
}
