#pragma once

#include <functional>

// Connects the login screen with the game server: looks up which servers there are, lets the host find the quickest and
// opens the line to it. When that fails the player is asked whether to try again.
class UserLoginUtils_requestConnect {
public:
    // `onConnected` hears of every connection until reset().
    static void requestConnectWithCallback(std::function<void()> onConnected);
    // Nothing new has to be started: a look-up is under way, or the player is being asked.
    static bool isBusy();
    static void reset();

    // The host has found the quickest server.
    static void createSocketConnect();
};
