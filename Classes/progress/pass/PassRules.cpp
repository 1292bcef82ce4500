/*
 * Computes pass changes on copies and leaves saving to the caller. Claims and level-ups share one
 * convention: `level` is the one in progress, so the levels below it are completed.
 */
#include "progress/pass/PassRules.h"

#include <algorithm>

#include "NetSystem/store/NumberList.h"

bool LevelPass::canClaim(int ofLevel, PassReward reward) const {
    // At level 3, levels 1 and 2 can be claimed. Level 35 needs the top level, 36.
    if (ofLevel < 1 || ofLevel > rewardLevels || ofLevel >= level) return false;
    if (reward == PassReward::Paid && !hasPaidPass()) return false;
    return !hasClaimed(ofLevel, reward);
}

bool LevelPass::hasClaimed(int ofLevel, PassReward reward) const {
    return received.at(size_t(ofLevel - 1)) & int(reward);
}

int LevelPass::getFirstClaimable(PassReward reward) const {
    int ofLevel = 1;
    while (ofLevel < level && !canClaim(ofLevel, reward)) ++ofLevel;
    return ofLevel < level ? ofLevel : 0;
}

std::vector<int> getReceivedFlags(const std::string& text) {
    constexpr int unclaimed = 1;  // no bit of PassReward
    std::vector<int> flags = numbersFromText(text);
    flags.resize(LevelPass::rewardLevels, unclaimed);
    return flags;
}

int getNeededExp(int level, const LevelPassDatas& levels) {
    if (level >= LevelPass::topLevel || levels.empty()) return LevelPass::loopStars;
    return levels[size_t(std::clamp(level, 1, int(levels.size())) - 1)].exp;
}

LevelPass addStars(LevelPass pass, int stars, const LevelPassDatas& levels) {
    pass.exp += stars;
    const int needed = getNeededExp(pass.level, levels);
    if (pass.level >= LevelPass::topLevel || pass.exp < needed) return pass;
    // If level 1 needs 10, 8 stars plus 15 give level 2 with 13 left, even if 13 would complete
    // that one too.
    pass.exp -= needed;
    ++pass.level;
    return pass;
}

LevelPass raiseLevel(LevelPass pass, int levels) {
    pass.level = std::min(pass.level + levels, LevelPass::topLevel);
    pass.exp = 0;
    return pass;
}
