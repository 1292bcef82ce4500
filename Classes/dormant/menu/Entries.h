#pragma once

#include "menu/entries/LeftItem_abstract.h"

// Entries that the menu doesn't show. Each stands wherever a scene file names it; its owner says what a tap does.

// The leaderboards, with a badge that an event switches.
class NetRankNode : public LeftItem_abstract {
public:
    static constexpr const char* newsEvent = "EVENT_checkExclamtion_netRank";  // with a bool
    static bool shouldShow() { return true; }
    void initAfterLoadFromCsb() override;
};

// The daily gift.
class DailySignInNode : public LeftItem_abstract {
public:
    static bool shouldShow();
};

// Puts the menu's left column into the middle of the window's height.
void positionCenterInScreen(Node& column);

// Puts the suit that the server has announced into the picture of the menu's skin event.
void setActivityConfig(Node& skinEvent);
