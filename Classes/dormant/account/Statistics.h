#pragma once

#include <string>

#include "NetSystem/NetModels/UserLogin.h"

// What statistics could ask about an account and its edition.

// 1 to 7 in the first week of an account, then 0.
int getDaysFromCreateAccount();
// Tells the attribution service of a piece of equipment, by its kind from 1 to 6.
void uploadEquipID(int kind);
// How many interstitials the player has seen since he signed in.
int getAdsShowTimes();
// What the server calls the edition, "" for an unknown one.
std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE type);
