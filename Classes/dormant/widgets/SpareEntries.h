#pragma once

#include "menu/entries/LeftItem_abstract.h"

// The leaderboards as an entry of the menu, with a badge that an event switches. It stands wherever a scene file names
// it; its owner says what a tap does.
class NetRankNode : public LeftItem_abstract {
public:
    static constexpr const char* newsEvent = "EVENT_checkExclamtion_netRank";  // with a bool
    static bool shouldShow() { return true; }
    void initAfterLoadFromCsb() override;
};

// Puts the menu's left column into the middle of the window's height.
void positionCenterInScreen(Node& column);
