#pragma once

#include <string>

#include "NetSystem/NetModels/UserLogin.h"

enum class ActType : int;
enum class GameMode : int;

// What statistics could ask about the player and his edition, and what they call things; "" for what has no such name.

// 1 to 7 in the first week of an account, then 0.
int getDaysFromCreateAccount();
// How many interstitials the player has seen since he signed in.
int getAdsShowTimes();
// Tells the attribution service of a piece of equipment, by its kind from 1 to 6.
void uploadEquipID(int kind);

std::string getActTyepString(ActType action);              // "hitShort"
std::string getModeString(GameMode mode);                  // "match"
const char* getGameModeString();                           // of the present mode, as developers call it: "pvp"
std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE os);  // of the edition: "ad_gg"
std::string getCurrentLanguageTypeString();                // "english"
std::string getEventName_PvpLeague();                      // of the leaderboards' season: "PvpLeague_7_"
// "black", by the number of a look; -1 picks one, "error" is none.
std::string getHairColor(int look);
std::string getSkinColor(int look);
