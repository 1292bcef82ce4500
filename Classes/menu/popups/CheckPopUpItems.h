#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The compensation for equipment of a former version.
class CheckPopUpItem_Compose : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The player's place in the leaderboard has changed since the last look.
class CheckPopUpItem_NetRankChanged : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The result of a finished leaderboard period.
class CheckPopUpItem_NetRankSummary : public CheckPopUpItem_abstract {
    void doSomething() override;
    bool hasRequestedAgain = false;
};

// The end of the queue: a hint at today's offers in the shop.
class CheckPopUpItem_FinalStep : public CheckPopUpItem_abstract {
    void doSomething() override;
};
