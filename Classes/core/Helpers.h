#pragma once

#include <string>

namespace ui {
class Button;
}

// What many screens need and no class owns.

std::string getNumString(int number);
// The nearest whole number, halves away from zero.
int getFixedInt(float number);

// Now, as the server has it, in the form in which days are stored: seconds since 1970.
std::string getDayString();
// Whether two stored times lie on one day of the player's calendar.
bool isSameDay(const std::string& one, const std::string& other);

// Shuffles in place. A seed always gives the same order.
void getRandomArray(int* values, int count, int seed);

// Where friends find the game.
std::string getShareUrl();

// How much a button grows under the finger.
void enableButtonScaleAct(ui::Button* button, float scale);
