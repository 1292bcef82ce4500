#pragma once

#include <vector>

#include "kit/Model.h"

// Pieces of equipment that a match may bring besides, up to so many trophies.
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

// The rules of these rewards.
class MatchRewardSystem {
public:
    // With the packaged rules.
    static MatchRewardSystem* getInstance();

    void init(const Json& rules);
    // Who has more trophies than any rule knows gets the first one. Null without rules.
    const MatchRewardConfig* getRewardRankConfig(int rank) const;

private:
    std::vector<MatchRewardConfig> rules;
};
