#pragma once

#include <functional>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"

class Json;

// The address lookup: fetches the list of game servers and the remote parameters over HTTP. Shows its own spinner,
// which offers a retry after five seconds.
class HttpUtils {
public:
    // `onSuccess` runs for the first valid reply, `onFailure` when a request fails and no other is pending.
    static void userLoginWithCallback(std::function<void(HttpCallbackData)> onSuccess,
                                      std::function<void(std::string message, long code)> onFailure);
    // Ignores the replies to all pending requests, and removes the spinner.
    static void clearAllCallbacks();
    // Called with the whole of each reply that has an address and a country code. Set by higher-level code.
    static inline void (*onLookupReply)(const Json& reply) = nullptr;
    // URL of the monthly pass's config, from the latest reply that had one.
    static inline std::string levelPassUrl;

    // Call it with false before each new lookup: `onSuccess` only runs for the first valid reply since then.
    static void setIsHandleSuccessFully(bool handled);

    // Uploads the last server message that the game failed to parse.
    static void sendErrorMsg();
};
