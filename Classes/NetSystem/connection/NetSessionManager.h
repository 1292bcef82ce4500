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

    // Why the connection is missed. The player reads the number when he is asked.
    enum Reason : int { SomethingToSend = 1070, NoAnswer = 1080 };
    // While a try is under way there is nothing to be done: its end sends what waits.
    static void reconnect(Reason reason);

private:
    static void tryNextWay(Reason reason);
    static void reconnectSilently(Reason reason);
    static void askPlayer(Reason reason);
};
