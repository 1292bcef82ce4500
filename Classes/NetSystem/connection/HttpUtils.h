#pragma once

#include <functional>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"

class Json;

// Looks up where the game server is and how the game is to behave, under a waiting sign of its own; where that takes
// longer than five seconds, the player may ask again.
class HttpUtils {
public:
    // Only the last failure of all that are under way is told.
    static void userLoginWithCallback(std::function<void(HttpCallbackData)> onSuccess,
                                      std::function<void(std::string message, long code)> onFailure);
    static void clearAllCallbacks();
    // Hears the whole answer, for what stands above.
    static inline void (*onLookUp)(const Json& reply) = nullptr;
    // Where the server keeps the text of the level pass.
    static inline std::string levelPassUrl;

    // One answer is used; whoever asks anew has to clear this first.
    static void setIsHandleSuccessFully(bool handled);

    // Sends home the last message of a server that the game could not read.
    static void sendErrorMsg();
};
