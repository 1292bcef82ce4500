#pragma once

#include <functional>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"

class Json;

// The address lookup: fetches the list of game servers and the remote parameters over HTTP. Shows its own spinner,
// which offers a retry after five seconds.
class HttpUtils {
public:
    // `onFailure` runs only when no other request is pending.
    static void userLoginWithCallback(std::function<void(HttpCallbackData)> onSuccess,
                                      std::function<void(std::string message, long code)> onFailure);
    static void clearAllCallbacks();
    // Receives the whole reply. Set by higher-level code.
    static inline void (*onLookupReply)(const Json& reply) = nullptr;
    // URL of the level pass's text.
    static inline std::string levelPassUrl;

    // Only the first successful reply is used. Reset to false before a new lookup.
    static void setIsHandleSuccessFully(bool handled);

    // Uploads the last server message that the game failed to parse.
    static void sendErrorMsg();
};
