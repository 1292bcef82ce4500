#pragma once

#include <string>
#include <vector>

namespace ui {
class Button;
}

// Helper functions for text, days, random order and buttons.

// The number at the start of a text, 0 without one.
long long stringToLL(const std::string& text);
// Whether two times, given as text in seconds since 1970, are on the same day in the player's time zone.
bool isSameDay(const std::string& one, const std::string& other);
// Splits at each separator; empty pieces are kept.
std::vector<std::string> split(const std::string& text, const std::string& separator);
// Shuffles in place; the same seed gives the same order. Also seeds std::rand().
void getRandomArray(int* values, int count, int seed);
// Runs a function when the game's library is loaded, so that higher-level code can register itself in the layers below:
//     const AtStart rooms([] { MainLayer5::openRooms = openRooms; });
struct AtStart {
    explicit AtStart(void (*act)()) { act(); }
};
// Sets how much a button grows while it is pressed, as a share of its size.
void enableButtonScaleAct(ui::Button* button, float scale);
