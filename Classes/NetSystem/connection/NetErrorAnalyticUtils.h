#pragma once

#include <string>
#include <utility>

#include "kit/Model.h"

// Logs network errors, in one line each and without the contents of messages.
class NetErrorAnalyticUtils {
public:
    static void sendEvent(int code, const std::string& name);
    static void sendEvent_wrongMsgId(const std::string& cmd, const std::string& eventName, int receivedId,
                                     int lastSentId, int lastAnsweredId);
    static void sendEvent_socketRequestTime(const std::string& cmd, const std::string& eventName, int timeOuts);
    static void sendEvent_httpRequestTime(const std::string& name, long code, int seconds);
    // A coarse range for statistics: "[5,10)".
    static std::string getFbEventParamsRequestTime(int seconds);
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
