#pragma once

#include <string>

#include "NetSystem/NetModels/UserLogin.h"

enum class ActType : int;
enum class GameMode : int;

// Values for analytics about the player and the edition, and the names that analytics uses for actions, modes and
// languages; "" for a value without a name.

// The account's age in days, 1 to 7; 0 after the first week.
int getDaysFromCreateAccount();
// Interstitials shown since the player signed in.
int getAdsShowTimes();
// Sends the event of this kind of equipment, 1 to 6, to the attribution service.
void uploadEquipID(int kind);

std::string getActTyepString(ActType action);              // "hitShort"
std::string getModeString(GameMode mode);                  // "match"
const char* getGameModeString();                           // of the current mode, by other names: "pvp"
std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE os);  // of the edition: "ad_gg"
std::string getCurrentLanguageTypeString();                // "english"
std::string getEventName_PvpLeague();                      // of the leaderboards' season: "PvpLeague_7_"
// "black": the colour's name by its number from 0 to 2; random for -1, "error" for any other.
std::string getHairColor(int colour);
std::string getSkinColor(int colour);
