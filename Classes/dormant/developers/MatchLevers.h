#pragma once

class GameLayer;
class GameUI;

// For whoever tries what follows a match, or takes pictures of the court.

// The player has won five to nothing, at once.
void fastWinGameOver(GameLayer& match);

void hideTopUI(GameUI& hud);  // both endurances
void hidePause(GameUI& hud);
void hideSmash(GameUI& hud);

// What the statistics of developers call the present mode.
const char* getGameModeString();
