#pragma once

// What lies over a match, besides the buttons to play with.
struct HudParts {
    bool score = true;
    bool drinks = true;
    bool pause = false;
    bool emotes = false;
    bool ping = false;
};
