#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

namespace NetModelSpace {

// Rows of [index, level, pieces, use state, act state].
struct UserEquipSkill_abstract : NetModel_abstract {
    int sz = 0;  // number of rows
    std::vector<std::vector<int>> ms;
    JSON_FIELDS(sz, ms)
};

struct UserEquipHeads : UserEquipSkill_abstract {};
struct UserEquipBodys : UserEquipSkill_abstract {};
struct UserEquipFoots : UserEquipSkill_abstract {};
struct UserEquipRackets : UserEquipSkill_abstract {};
struct UserEquipSuits : UserEquipSkill_abstract {};
struct UserSkillNews : UserEquipSkill_abstract {};

// All equipment and skills of a player; in an update, only the changed rows.
struct UserEquipsAndSkills : NetModel_abstract {
    UserEquipHeads userEquipHeads;
    UserEquipBodys userEquipBodys;
    UserEquipFoots userEquipFoots;
    UserEquipRackets userEquipRackets;
    UserEquipSuits userEquipSuits;
    UserSkillNews userSkillNews;
    JSON_FIELDS(userEquipHeads, userEquipBodys, userEquipFoots, userEquipRackets, userEquipSuits, userSkillNews)
};

}  // namespace NetModelSpace
