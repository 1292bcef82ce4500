#pragma once

class MenuChest;

// Taps the chest that unlocks, or else a ready one, or else a locked one. Answers its slot, or MenuChest::none.
int selectDefaultChestSlot(const MenuChest& page);

// By chance, as likely one as the other: for chests that don't always hold the same.
int getValueFromRange(int low, int high);
