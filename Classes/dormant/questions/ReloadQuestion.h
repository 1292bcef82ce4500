#pragma once

#include <functional>

// After failed requests, asks whether to retry or to return to the login screen.
void popUpTipsToReload(const std::function<void()>& again);

// Returns a callback for two parallel requests. It calls `goOn` when both have succeeded; when one fails, it asks the
// player whether to retry.
std::function<void(bool succeeded)> whenBothHaveCome(std::function<void()> goOn, std::function<void()> again);
