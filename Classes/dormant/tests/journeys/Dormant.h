#pragma once

#include "engine/ui/Button.h"
#include "tests/journeys/Cups.h"

// A player for whom everything is open, also what the game doesn't show.
class Dormant : public Cups {
protected:
    Dormant() { enterWith(R"({"totalGameV3X":7,"newTutorialStep":12})"); }
    bool isEnabled(const std::string& name) { return dynamic_cast<ui::Button&>(*waitFor(name)).isEnabled(); }
};
