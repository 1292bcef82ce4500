#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The end of the queue: a hint at what the shop has today.
class CheckPopUpItem_FinalStep : public CheckPopUpItem_abstract {
    void doSomething() override;
};
