#pragma once

// The parts of the HUD that some game modes lack.
struct HudParts {
    bool score = true;
    bool drinks = true;
    bool pause = false;
    bool emotes = false;
    bool ping = false;
};
