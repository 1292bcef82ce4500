#pragma once

#include "engine/ui/Button.h"
#include "tests/journeys/ModeJourney.h"

// Fixture for unused features: a player who has unlocked all that depends on the number of games.
class Dormant : public ModeJourney {
protected:
    Dormant() { enterGameWith({{key::gamesPlayed, 7}}); }
    bool isEnabled(const std::string& name) { return dynamic_cast<ui::Button&>(*waitFor(name)).isEnabled(); }
};
