#pragma once

#include <string>
#include <vector>

// Ids of the cup's skills.
namespace cupSkills {

// In ascending order, without unobtainable skills.
std::vector<int> GetAllUnLockSkillIds();
std::vector<int> GetAllLockSkillIds();
// Both lists, the unlocked skills first.
std::vector<int> GetAllUnlockAndLockSkillIds();
// Parses the ids of the two equipped skills; 0 for none.
std::vector<int> GetAllInstallSkillByServer(const std::string& first, const std::string& second);

}  // namespace cupSkills
