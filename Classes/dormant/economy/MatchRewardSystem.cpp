/*
 * Reads the reward rules from the packaged configuration once, and picks the rule for a number of
 * trophies by its upper limit.
 */
#include "dormant/economy/MatchRewardSystem.h"

#include <algorithm>

#include "kit/Files.h"
#include "kit/Json.h"

MatchRewardSystem* MatchRewardSystem::getInstance() {
    static MatchRewardSystem instance = [] {
        MatchRewardSystem packaged;
        packaged.init(Json::parse(Files::read("ResourcesV300/easyConfigData.json"))["reward"]);
        return packaged;
    }();
    return &instance;
}

void MatchRewardSystem::init(const Json& json) {
    // JSON that can't be read as rules gives an empty list, for which `getRewardRankConfig`
    // returns null.
    rules = ajson::tryRead<std::vector<MatchRewardConfig>>(json.write()).value_or(std::vector<MatchRewardConfig>());
}

const MatchRewardConfig* MatchRewardSystem::getRewardRankConfig(int rank) const {
    if (rules.empty()) return nullptr;
    // The first match wins, so the rules must be in ascending order of `rankMax`. With limits 100
    // and 200, a rank of 100 gets the first rule and 101 the second.
    const auto found = std::ranges::find_if(rules, [rank](const auto& rule) { return rule.rankMax >= rank; });
    return found == rules.end() ? &rules.front() : &*found;
}
