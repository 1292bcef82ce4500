#pragma once

#include <functional>

#include "ui/base/CsbNode.h"

// The card of a game mode in the lobby. Scene files call it GameTraining, GameGoldPig, …
class LobbyCard : public CsbNode_abstract {
public:
    void initAfterLoadFromCsb(std::function<void()> onTapped);
    // Shows today's remaining plays; without any, the button is disabled.
    void showPlaysLeft(int plays);
};
