#pragma once

#include <string>

class GameOverLayer;
struct Equip_abstract;

// What settlements have in common: they give something to the player and list it on the result screen.
void giveCoins(GameOverLayer& screen, int amount, const std::string& reason);
void giveDiamonds(GameOverLayer& screen, int amount, const std::string& reason);
void givePkScore(GameOverLayer& screen, int amount, const std::string& reason);
// For the levels pass, once that is open. Who still learns the game doesn't read of them.
void giveStars(GameOverLayer& screen, int stars, bool isListed = true);
// Listed when the server has confirmed them. Without equipment there are none.
void givePieces(GameOverLayer& screen, const Equip_abstract* equip, int count);

// Played, and maybe won, in whatever mode.
void countGame(bool win);
// Takes what was drunk in the match off the player's drinks, and says how many they were.
int payDrinks();
// Until then the device counts them under this key.
constexpr const char* drunkKey = "usePropCnt";
// Those of this player: another one may have drunk on his device, and never have come back to his match.
int countDrunk();
