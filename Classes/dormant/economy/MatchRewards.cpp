/*
 * Finds the extra equipment for a match and has it given out. Both the query and the payout go
 * through `findExtraReward`, which takes the rule for the rank, derives the kind of equipment from
 * the match, and asks EquipDataManager for a fitting item. Each call searches anew, and no result
 * is kept in between. The two vector functions at the end don't depend on this and only collect
 * rewards in a list of the caller.
 */
#include "dormant/economy/MatchRewards.h"

#include <utility>

#include "dormant/economy/MatchRewardSystem.h"

namespace {

struct MatchEquip {
    EN_EQUIP_TYPE extra = EQUIP_RACKET, use = EQUIP_RACKET;
};

MatchEquip getKinds(int match) {
    // One row per match, from 0 to 5. Any other number gets the defaults of MatchEquip, a racket
    // in both roles.
    constexpr MatchEquip kinds[] = {{EQUIP_RACKET, EQUIP_BODY}, {EQUIP_FOOT, EQUIP_RACKET}, {EQUIP_BODY, EQUIP_FOOT},
                                    {EQUIP_FOOT, EQUIP_RACKET}, {EQUIP_RACKET, EQUIP_BODY}, {EQUIP_BODY, EQUIP_FOOT}};
    return match >= 0 && match < int(std::size(kinds)) ? kinds[match] : MatchEquip();
}

// Null without a reward.
std::pair<const Equip_abstract*, int> findExtraReward(int rank, int match) {
    const MatchRewardConfig* const rule = MatchRewardSystem::getInstance()->getRewardRankConfig(rank);
    // A rule with an amount of 0 counts as no reward. The empty pair holds a null pointer, which
    // is what the callers test.
    if (!rule || rule->normalCard.amount == 0) return {};
    // For example, in match 0 a main card of quality 1 and a normal card of quality 2 lead to
    // EQUIP_BODY, but equal qualities to EQUIP_RACKET.
    const bool isMainWorse = rule->mainCard.quality < rule->normalCard.quality;
    const EN_EQUIP_TYPE type = isMainWorse ? getUseEquipTypeOfMatch(match) : getExtraEquipTypeOfMatch(match);
    return {EquipDataManager::getInstance()->getOneEquipPtrWithQuality_minAndNotMaxPieces(
                EN_QUALITY_TYPE(rule->normalCard.quality), type),
            rule->normalCard.amount};
}

}  // namespace

EN_EQUIP_TYPE getExtraEquipTypeOfMatch(int match) { return getKinds(match).extra; }
EN_EQUIP_TYPE getUseEquipTypeOfMatch(int match) { return getKinds(match).use; }

bool hasExtraRewardOfRankAndMatchId(int rank, int match) { return findExtraReward(rank, match).first; }

void getExtraRewardOfRankAndMatchId(int rank, int match, EquipDataManager::OnGiven done) {
    const auto [equip, pieces] = findExtraReward(rank, match);
    if (equip) EquipDataManager::getInstance()->distributeEquipPieces_network(equip, pieces, std::move(done));
}

void pushEquipIntoRewardVector(const Equip_abstract* equip, int value, std::vector<EquipReward>& rewards) {
    // The entry identifies the equipment by type and index, so the list holds no pointers to it.
    if (equip) rewards.push_back({equip->info.type, equip->index, value});
}

void attachEquipsToRewardVector(const std::vector<const Equip_abstract*>& equips, int value,
                                std::vector<EquipReward>& rewards) {
    for (const Equip_abstract* equip : equips) pushEquipIntoRewardVector(equip, value, rewards);
}
