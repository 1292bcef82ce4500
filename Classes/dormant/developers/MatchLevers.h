#pragma once

class GameLayer;
class GameUI;

// For whoever tries what follows a match, takes pictures of the court, or looks at the leagues once more.

// The player has won five to nothing, at once.
void fastWinGameOver(GameLayer& match);

void hideTopUI(GameUI& hud);  // both endurances
void hidePause(GameUI& hud);
void hideSmash(GameUI& hud);

// As if the player had never been to the leagues: those that open from now on show it.
void debugClearAnimRecord();
