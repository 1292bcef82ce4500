#pragma once

#include <string>
#include <vector>

namespace ui {
class Button;
}

// What many screens need and no class owns.

// The number at the start of a text, 0 without one.
long long stringToLL(const std::string& text);
// Whether two times, stored as seconds since 1970, lie on one day of the player's calendar.
bool isSameDay(const std::string& one, const std::string& other);
// The pieces between the separators, the empty ones as well.
std::vector<std::string> split(const std::string& text, const std::string& separator);
// Shuffles in place. A seed always gives the same order.
void getRandomArray(int* values, int count, int seed);
// Acts as the program starts, for what registers itself at something that stands below it:
//     const AtStart rooms([] { MainLayer5::openRooms = openRooms; });
struct AtStart {
    explicit AtStart(void (*act)()) { act(); }
};
// How much a button grows under the finger.
void enableButtonScaleAct(ui::Button* button, float scale);
