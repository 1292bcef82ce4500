#pragma once

#include <string>
#include <utility>

#include "kit/Model.h"

// Logs network errors and the duration of lookups, in one line each and without the contents of messages.
class NetErrorAnalyticUtils {
public:
    static void sendEvent(int code, const std::string& name);
    static void sendEvent_wrongMsgId(const std::string& cmd, const std::string& eventName, int receivedId,
                                     int lastSentId, int lastAnsweredId);
    static void sendEvent_socketRequestTime(const std::string& cmd, const std::string& eventName, int timeOuts);
    // `status` is that of HTTP; 0 without a reply.
    static void sendEvent_httpRequestTime(const std::string& name, long status, int seconds);
    // The range that contains a time: "[5,10)".
    static std::string getFbEventParamsRequestTime(int seconds);
    // For a message that can't be parsed.
    static void sendEvent_unreadable(const std::string& reason);
};

// Runs a function that parses a server message. A parse error is logged and otherwise ignored.
template <class Function> void catchParseErrors(Function&& read) {
    try {
        std::forward<Function>(read)();
    } catch (const ajson::exception& error) {
        NetErrorAnalyticUtils::sendEvent_unreadable(error.what());
    }
}
