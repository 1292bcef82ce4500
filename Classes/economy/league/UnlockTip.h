#pragma once

// What opens something that is still locked, in the middle of the screen for two seconds.

// So many cups. Leagues count from 1.
void showTipsNode(int league);
// Or so many matches, of which the player has played some.
void showGamesToPlay(int games);
