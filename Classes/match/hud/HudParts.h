#pragma once

// Optional parts of the HUD. Move and stroke buttons are always there.
struct HudParts {
    bool score = true;
    bool drinks = true;
    bool pause = false;
    bool emotes = false;
    bool ping = false;
};
