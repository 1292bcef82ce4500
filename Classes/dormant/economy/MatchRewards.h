#pragma once

#include <vector>

#include "core/EquipTypes.h"
#include "economy/equip/EquipDataManager.h"

// Extra pieces of equipment from the matches of a series, by the rules of MatchRewardSystem. Matches count from 0.

// The kind of equipment that a match gives.
EN_EQUIP_TYPE getExtraEquipTypeOfMatch(int match);
// The kind that it gives instead if the rule's main card has a lower quality than its normal card.
EN_EQUIP_TYPE getUseEquipTypeOfMatch(int match);

bool hasExtraRewardOfRankAndMatchId(int rank, int match);
// Doesn't call `done` if there is no such reward.
void getExtraRewardOfRankAndMatchId(int rank, int match, EquipDataManager::OnGiven done);

struct EquipReward {
    EN_EQUIP_TYPE type;
    int index;
    int value;

    bool operator==(const EquipReward&) const = default;
};
// Appends equipment to a list of rewards, unless it is null.
void pushEquipIntoRewardVector(const Equip_abstract* equip, int value, std::vector<EquipReward>& rewards);
// The same for several pieces of equipment.
void attachEquipsToRewardVector(const std::vector<const Equip_abstract*>& equips, int value,
                                std::vector<EquipReward>& rewards);
