#pragma once

#include <functional>

// After failed requests, asks whether to retry or to return to the login screen.
void popUpTipsToReload(const std::function<void()>& retry);

// Returns a callback for two parallel requests. It calls `onSuccess` when both have succeeded; when one fails, it
// asks the player whether to retry.
std::function<void(bool succeeded)> afterBothSucceed(std::function<void()> onSuccess, std::function<void()> retry);
