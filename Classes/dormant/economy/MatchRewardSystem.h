#pragma once

#include <vector>

#include "kit/Model.h"

// Extra pieces of equipment from a match, for players with up to `rankMax` trophies.
struct MatchRewardConfig {
    struct Card {
        int quality = 0;
        int amount = 0;
        JSON_FIELDS(quality, amount)
    };
    struct SkillCard {
        int typeCnt = 0;
        int amount = 0;
        JSON_FIELDS(typeCnt, amount)
    };

    int rankMax = 0;
    Card mainCard, extraCard, normalCard;
    SkillCard skillCard;
    JSON_FIELDS(rankMax, mainCard, extraCard, normalCard, skillCard)
};

// The rules for these extra pieces.
class MatchRewardSystem {
public:
    // Uses the rules in the package.
    static MatchRewardSystem* getInstance();

    void init(const Json& rules);
    // The rule for this many trophies; the first one if they exceed all rules. Null without rules.
    const MatchRewardConfig* getRewardRankConfig(int rank) const;

private:
    std::vector<MatchRewardConfig> rules;
};
