#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The starter pack, once a day in the player's first days, and after its racket was tried.
class CheckPopUpItem_StartPackage : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The pack of a league that has opened.
class CheckPopUpItem_ExtraGift : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// A headwear after some matches, until the player has it.
class CheckPopUpItem_HeadWear : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// Coins after a lost league match.
class CheckPopUpItem_ExtraGold : public CheckPopUpItem_abstract {
    void doSomething() override;
};
