#pragma once

#include <vector>

// The ids of the cup's skills in ascending order, without those that no chapter gives.
namespace cupSkills {

std::vector<int> GetAllUnLockSkillIds();
std::vector<int> GetAllLockSkillIds();
// What the player has, and then the others.
std::vector<int> GetAllUnlockAndLockSkillIds();

}  // namespace cupSkills
