#pragma once

class MenuChest;

// Taps the chest that is being unlocked, else a ready one, else a locked one. Returns its slot, or MenuChest::none.
int selectDefaultChestSlot(const MenuChest& page);

// A random number from `low` to `high`, for chests with variable content.
int getValueFromRange(int low, int high);
