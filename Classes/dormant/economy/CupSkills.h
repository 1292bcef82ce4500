#pragma once

#include <string>
#include <vector>

// Ids of the cup's skills in ascending order, without the unobtainable ones.
namespace cupSkills {

std::vector<int> GetAllUnLockSkillIds();
std::vector<int> GetAllLockSkillIds();
// The unlocked ones first.
std::vector<int> GetAllUnlockAndLockSkillIds();
// Parses the ids of the two equipped skills; 0 for none.
std::vector<int> GetAllInstallSkillByServer(const std::string& first, const std::string& second);

}  // namespace cupSkills
