/*
 * Looks up a ladder level in the configured ranks, level 1 being entry 0.
 */
#include "match/CaculateTools.h"

#include "core/JsonConfig.h"

int CaculateTools::getLvlRank(int level) {
    const auto& ranks = JsonConfig::rankDatas;
    return level >= 1 && level <= int(ranks.size()) ? ranks[level - 1].cupNum : 0;
}
