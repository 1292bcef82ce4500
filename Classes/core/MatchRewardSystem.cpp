/*
 * Holds the reward rules by rank, replaced as a whole by init(), which leaves none if the JSON
 * cannot be read.
 */
#include "core/MatchRewardSystem.h"

#include <algorithm>

MatchRewardSystem* MatchRewardSystem::getInstance() {
    static MatchRewardSystem instance;
    return &instance;
}

void MatchRewardSystem::init(const Json& json) {
    rules = ajson::tryRead<std::vector<MatchRewardConfig>>(json.write()).value_or(std::vector<MatchRewardConfig>());
}

const MatchRewardConfig* MatchRewardSystem::getRewardRankConfig(int rank) const {
    if (rules.empty()) return nullptr;
    // The first match counts, so the rules must ascend by rankMax. With 3 and 10, rank 4 gets the
    // second rule, and rank 11 falls back to the first.
    const auto found = std::ranges::find_if(rules, [rank](const auto& rule) { return rule.rankMax >= rank; });
    return found == rules.end() ? &rules.front() : &*found;
}
