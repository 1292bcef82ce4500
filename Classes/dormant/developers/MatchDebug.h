#pragma once

class GameLayer;
class GameUI;

// Debug functions: win a match, hide parts of its HUD for screenshots, and replay the animations of the leagues.

// Ends the match at once, won by 5:0.
void fastWinGameOver(GameLayer& match);

void hideTopUI(GameUI& hud);  // both stamina bars
void hidePause(GameUI& hud);
void hideSmash(GameUI& hud);

// Forgets which leagues the player has seen, so that their opening animations play again.
void debugClearAnimRecord();
