#pragma once

class VersusLayer;

// Sends both players to the match after "three, two, one".
void countDown(VersusLayer& versus);
