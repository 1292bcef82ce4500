#pragma once

#include <functional>

// Restores a connection that was lost, once something is to be sent: at first without a word, by signing the same
// player in again; where that fails, the player is asked. Whoever plays on another device by now has to sign in
// himself: the two would throw each other out for ever, and write over what the other one has won.
class NetSessionManager {
public:
    // Connects and signs in again. Whoever knows how to sign in puts this here.
    using Relogin = std::function<void(std::function<void()> onSuccess, std::function<void()> onFailure)>;
    static inline Relogin relogin;

    // 1070: something was to be sent; 1080: something has waited too long for its answer. While a try is under way
    // there is nothing to be done: its end sends what waits.
    static void reconnect(int code);

private:
    static void tryNextWay(int code);
    static void reconnectSilently(int code);
    static void askPlayer(int code);
};
