#pragma once

#include <functional>

// What the player can do with his chest slots. Payment, chest and contents go to the server as one message, so he gets
// all or nothing. `done` always runs, with false also for what can't be done now; what the answer changes is kept
// whether the chest screen is still there or not.
class ChestSlotOperations {
public:
    using Done = std::function<void(bool succeeded)>;

    static void startToUnlockChest_network(int holderId, Done done);
    // A chest that is ready.
    static void openChest_network(int holderId, Done done);
    // Any other, for its present price in diamonds.
    static void openNowWithDiamonds_network(int holderId, Done done);
    // Makes the unlocking chest ready sooner.
    static void openNowWithWatchVideo(int holderId, Done done);
    static bool hasVideo();
    static int getSecondsForVideo(int secondsLeft);
    // Buys a slot.
    static void unlockChestSlot_network(int holderId, Done done);
};
