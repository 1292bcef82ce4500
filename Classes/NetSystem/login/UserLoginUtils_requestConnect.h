#pragma once

#include <functional>

// Connects to the game server: looks up the servers, lets the host find the fastest and opens the connection. On
// failure, asks the player whether to retry.
class UserLoginUtils_requestConnect {
public:
    // `onConnected` may run more than once, until reset().
    static void requestConnectWithCallback(std::function<void()> onConnected);
    // True during a lookup, and while the player is asked whether to retry.
    static bool isBusy();
    static void reset();

    // Called when the host has found the fastest server.
    static void createSocketConnect();
};
