#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// Today's gift.
class CheckPopUpItem_SignIn : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// What has waited for the player, once a day, if he was away for more than ten minutes.
class CheckPopUpItem_offlineReward : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The lucky wheels, once a day, after a match.
class CheckPopUpItem_Lottery : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The skin event, once a day.
class CheckPopUpItem_SkinGift : public CheckPopUpItem_abstract {
    void doSomething() override;
};
