#pragma once

#include <string>

class GameOverLayer;
struct Equip_abstract;

// Shared by all settlements: grant a reward and list it on the result screen.
void giveCoins(GameOverLayer& screen, int amount, const std::string& reason);
void giveDiamonds(GameOverLayer& screen, int amount, const std::string& reason);
void givePkScore(GameOverLayer& screen, int amount, const std::string& reason);
// Adds stars to the monthly pass, once that is unlocked. During the tutorial they aren't listed.
void giveStars(GameOverLayer& screen, int stars, bool isListed = true);
// Listed once the server has confirmed them. Does nothing if `equip` is null.
void givePieces(GameOverLayer& screen, const Equip_abstract* equip, int count);

// Adds a game to the totals over all modes.
void countGame(bool win);
// Returns the number of energy drinks deducted.
int deductUsedDrinks();
// Device key for the number of drinks used, but not deducted yet.
constexpr const char* drinksUsedKey = "usePropCnt";
// Loads that number; resets it first if another account has used the device.
int loadUsedDrinks();
