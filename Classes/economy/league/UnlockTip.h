#pragma once

// Tips that show how to unlock a feature, in the middle of the screen for two seconds.

// Shows the trophies that unlock a league. Leagues count from 1.
void showTipsNode(int league);
// Shows how many of the needed games are left to play.
void showGamesToPlay(int needed);
