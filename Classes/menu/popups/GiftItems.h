#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The daily sign-in gift.
class CheckPopUpItem_SignIn : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The offline reward, once a day, after more than ten minutes of absence.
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
