#pragma once

#include <vector>

#include "core/EquipTypes.h"
#include "economy/equip/EquipDataManager.h"

// Pieces of equipment that a match of a series would bring besides, by the rules of MatchRewardSystem. Matches count
// from 0.

EN_EQUIP_TYPE getExtraEquipTypeOfMatch(int match);
EN_EQUIP_TYPE getUseEquipTypeOfMatch(int match);

bool hasExtraRewardOfRankAndMatchId(int rank, int match);
// `done` hears nothing where there is no such reward.
void getExtraRewardOfRankAndMatchId(int rank, int match, EquipDataManager::OnGiven done);

struct EquipReward {
    EN_EQUIP_TYPE type;
    int index;
    int value;

    bool operator==(const EquipReward&) const = default;
};
// Leaves out what is null.
void pushEquipIntoRewardVector(const Equip_abstract* equip, int value, std::vector<EquipReward>& rewards);
void attachEquipsToRewardVector(const std::vector<const Equip_abstract*>& equips, int value,
                                std::vector<EquipReward>& rewards);
