#pragma once

#include "menu/entries/LeftItem_abstract.h"

// Entries that the main menu doesn't show. Scene files create them by class name; the owner sets the callback for taps.

// Entry of the leaderboards. The event turns its badge on or off.
class NetRankNode : public LeftItem_abstract {
public:
    static constexpr const char* badgeEvent = "EVENT_checkExclamtion_netRank";  // carries a bool*
    static bool shouldShow() { return true; }
    void initAfterLoadFromCsb() override;
};

// Entry of the daily gift.
class DailySignInNode : public LeftItem_abstract {
public:
    static bool shouldShow();
};

// Places the menu's left column by the height of the window.
void positionCenterInScreen(Node& column);

// Shows the announced suit in the icon of the menu's skin event.
void setActivityConfig(Node& skinEvent);
