#pragma once

#include "menu/popups/CheckPopUpItemMgr.h"

// The compensation for equipment of a former version.
class CheckPopUpItem_Compose : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The change of the player's rank in his group, since it was last shown.
class CheckPopUpItem_NetRankChanged : public CheckPopUpItem_abstract {
    void doSomething() override;
};

// The result of a leaderboard season.
class CheckPopUpItem_NetRankSummary : public CheckPopUpItem_abstract {
    void doSomething() override;
    bool hasRequestedAgain = false;
};

// The end of the queue: a hint at today's offers in the shop.
class CheckPopUpItem_FinalStep : public CheckPopUpItem_abstract {
    void doSomething() override;
};
