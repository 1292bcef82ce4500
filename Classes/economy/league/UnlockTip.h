#pragma once

// Tips that tell how to unlock a feature, in the middle of the screen for two seconds.

// The cups that unlock a league. Leagues count from 1.
void showTipsNode(int league);
// How many of these matches the player still has to play.
void showGamesToPlay(int games);
