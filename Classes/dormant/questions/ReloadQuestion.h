#pragma once

#include <functional>

// Asks whether to load again what didn't come, or to go back to the login screen.
void popUpTipsToReload(const std::function<void()>& again);

// For two requests side by side: what both call back. When the second one has succeeded, too, loading goes on; when one
// fails, the player is asked.
std::function<void(bool succeeded)> whenBothHaveCome(std::function<void()> goOn, std::function<void()> again);
