#pragma once

#include <functional>

// The player's actions on chest slots. Payment, chest and contents are one batch: all of it succeeds, or nothing.
// `done` gets false also when the action isn't possible now. The result is stored even if the chest screen has closed.
class ChestSlotOperations {
public:
    using Done = std::function<void(bool succeeded)>;

    static void startToUnlockChest_network(int holderId, Done done);
    // Opens a chest that is ready.
    static void openChest_network(int holderId, Done done);
    // Opens a chest early, for its current price in diamonds.
    static void openNowWithDiamonds_network(int holderId, Done done);
    // Shortens the unlocking for watching a video.
    static void openNowWithWatchVideo(int holderId, Done done);
    static bool hasVideo();
    static int getSecondsForVideo(int secondsLeft);  // by which a video shortens the unlocking
    // Buys a slot.
    static void unlockChestSlot_network(int holderId, Done done);
};
