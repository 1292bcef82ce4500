/*
 * Lists the ids of the cup's skills, split by whether the player has unlocked them. getIds filters
 * and sorts the skill table for one of the two states, and the public functions return its lists
 * singly or joined. The equipped skills don't come from the table but from two strings.
 */
#include "dormant/economy/CupSkills.h"

#include <algorithm>

#include "core/tables/Tables.h"
#include "kit/Numbers.h"
#include "progress/cup2022/Cup2022DataSingleton.h"

namespace {

bool isObtainable(const cfg::Skill2022Item& skill) {
    const auto unlocksSkill = [&](const auto& chapter) { return chapter->skillId == skill.id; };
    // A skill counts if it costs no points or if at least one row of cup2022Items names it.
    return skill.needPoints == 0 || std::ranges::any_of(cfg::Tables::In().cup2022Items.rows(), unlocksSkill);
}

std::vector<int> getIds(bool unlocked) {
    std::vector<int> ids;
    for (const auto& skill : cfg::Tables::In().skill2022Items.rows()) {
        const bool isUnlocked = Cup2022DataSingleton::getInstance()->IsUnLockSkill(skill->id);
        if (isObtainable(*skill) && isUnlocked == unlocked) ids.push_back(skill->id);
    }
    std::ranges::sort(ids);
    return ids;
}

}  // namespace

std::vector<int> cupSkills::GetAllUnLockSkillIds() { return getIds(true); }
std::vector<int> cupSkills::GetAllLockSkillIds() { return getIds(false); }

std::vector<int> cupSkills::GetAllUnlockAndLockSkillIds() {
    std::vector<int> all = getIds(true);
    // Each part is sorted by itself, not the whole: unlocked 2 and 5 with locked 1 and 3 give 2,
    // 5, 1, 3.
    std::ranges::copy(getIds(false), std::back_inserter(all));
    return all;
}

std::vector<int> cupSkills::GetAllInstallSkillByServer(const std::string& first, const std::string& second) {
    // The result has two entries in the order of the arguments, and an empty place keeps its 0.
    return {int(numbers::parseInteger(first)), int(numbers::parseInteger(second))};
}
