#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// Somebody who comes from a former version was paid for its equipment.
class CheckPopUpItem_Compose : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The player stands elsewhere in his group than when he last looked.
class CheckPopUpItem_NetRankChanged : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The period of the leaderboards is over.
class CheckPopUpItem_NetRankSummary : public CheckPopUpItem_abstract {
    void doSomething() override;
    bool hasAskedAgain = false;
};

// The end of the queue: a hint at what the shop has today.
class CheckPopUpItem_FinalStep : public CheckPopUpItem_abstract {
    void doSomething() override;
};
