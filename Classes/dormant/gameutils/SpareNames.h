#pragma once

#include <string>

enum class ActType : int;
enum class GameMode : int;

// What things are called in statistics and in the names of files; "" for what has no such name.

std::string getActTyepString(ActType action);  // "hitShort"
std::string getModeString(GameMode mode);      // "match"
// "english"
std::string getCurrentLanguageTypeString();
// "black", by the number of a look; -1 picks one, "error" is none.
std::string getHairColor(int look);
std::string getSkinColor(int look);
