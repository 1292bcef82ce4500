#pragma once

#include "ui/base/BaseLayer.h"

enum class GameMode : int;

// The lobby page of the main menu, with a card for each further game mode.
class MenuGameMode6 : public BaseLayer {
public:
    static RefPtr<MenuGameMode6> create() { return make<MenuGameMode6>(); }
    bool init() override;

private:
    void addMode(GameMode mode);
    void play(GameMode mode);
    static void startMatch(GameMode mode);
};
