#pragma once

#include <functional>

#include "ui/base/CsbNode.h"

// One more way to play, in the lobby. Scene files call it GameTraining, GameGoldPig, …
class LobbyCard : public CsbNode_abstract {
public:
    void initAfterLoadFromCsb(std::function<void()> tapped);
    // How often the player may still play this mode today. Without a play left the button is off.
    void showPlaysLeft(int plays);
};
