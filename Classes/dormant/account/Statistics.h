#pragma once

#include <string>

#include "NetSystem/NetModels/UserLogin.h"

enum class ActType : int;
enum class GameMode : int;

// Data for analytics about player and edition, and the names used there; "" for values without a name.

// Day of the account's first week, 1 to 7; 0 afterwards.
int getDaysFromCreateAccount();
// Interstitials shown since the player signed in.
int getAdsShowTimes();
// Reports a kind of equipment, from 1 to 6, to the attribution service.
void uploadEquipID(int kind);

std::string getActTyepString(ActType action);              // "hitShort"
std::string getModeString(GameMode mode);                  // "match"
const char* getGameModeString();                           // of the current mode, by other names: "pvp"
std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE os);  // of the edition: "ad_gg"
std::string getCurrentLanguageTypeString();                // "english"
std::string getEventName_PvpLeague();                      // of the leaderboards' season: "PvpLeague_7_"
// "black", by the number of a look; random for -1, "error" for an invalid number.
std::string getHairColor(int look);
std::string getSkinColor(int look);
