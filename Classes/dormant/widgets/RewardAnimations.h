#pragma once

#include <functional>
#include <string>

// Rewards that pop up in the middle of the screen; `done` runs at their end.

void playGetCurrencyAnim(int amount, const std::string& csbFile, const std::string& animation,
                         const std::string& textName, std::function<void()> done);
void playGetRiruvudurBallAnim(int amount, std::function<void()> done);
void playGetLevelActivityPhysicalPower(int amount, std::function<void()> done);
void playGetEquipsAnim(const std::string& picture, const std::string& equipName, int count, std::function<void()> done);
