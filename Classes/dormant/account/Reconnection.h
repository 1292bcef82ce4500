#pragma once

// Signs the player in again at once after his connection was lost, and asks him where that fails. The game waits until
// it has something to say.
void reconnectAutomatically();
