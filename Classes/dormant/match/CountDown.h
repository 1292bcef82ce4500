#pragma once

class VersusLayer;

// Starts the match after a countdown of three seconds.
void countDown(VersusLayer& versus);
