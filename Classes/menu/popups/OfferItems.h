#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The starter pack: once a day until the fourth sign-in gift is taken, and after a trial of its racket.
class CheckPopUpItem_StartPackage : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The pack of a newly unlocked league.
class CheckPopUpItem_ExtraGift : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// Headwear, after the 4th match and every 7th one, until the player owns it.
class CheckPopUpItem_HeadWear : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The coin pack, after a lost league match.
class CheckPopUpItem_ExtraGold : public CheckPopUpItem_abstract {
    void doSomething() override;
};
