#pragma once

class MenuChest;

// Taps the chest that unlocks, or else a ready one, or else a locked one. Answers its slot, or MenuChest::none.
int selectDefaultChestSlot(const MenuChest& page);
