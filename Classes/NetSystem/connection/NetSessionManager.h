#pragma once

#include <functional>

// Reconnects when there is something to send: first silently, by signing the player in again; if that fails, the player
// is asked. If another device has signed in to the account, the player has to sign in himself. Otherwise, the two
// devices would keep disconnecting each other and overwrite each other's progress.
class NetSessionManager {
public:
    // Connects and signs in again. Set at launch.
    using Relogin = std::function<void(std::function<void()> onSuccess, std::function<void()> onFailure)>;
    static inline Relogin relogin;

    // Why a connection is needed. The question to the player shows this number.
    enum Reason : int { SomethingToSend = 1070, NoAnswer = 1080 };
    // Does nothing during a reconnect, or while the player is asked. Pending messages are sent after the reconnect.
    static void reconnect(Reason reason);

private:
    static void reconnectOrAsk(Reason reason);
    static void reconnectSilently(Reason reason);
    static void askPlayer(Reason reason);
};
