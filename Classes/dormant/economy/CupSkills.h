#pragma once

#include <string>
#include <vector>

// The ids of the cup's skills in ascending order, without those that no chapter gives.
namespace cupSkills {

std::vector<int> GetAllUnLockSkillIds();
std::vector<int> GetAllLockSkillIds();
// What the player has, and then the others.
std::vector<int> GetAllUnlockAndLockSkillIds();
// Two of them from their texts; 0 for none.
std::vector<int> GetAllInstallSkillByServer(const std::string& first, const std::string& second);

}  // namespace cupSkills
