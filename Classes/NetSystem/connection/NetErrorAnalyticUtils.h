#pragma once

#include <string>
#include <utility>

#include "kit/Model.h"

// Where everything that goes wrong between game and server is noted: as one line in the log each, without the messages
// themselves.
class NetErrorAnalyticUtils {
public:
    static void sendEvent(int code, const std::string& name);
    static void sendEvent_wrongMsgId(const std::string& cmd, const std::string& eventName, int receivedId,
                                     int expectedId, int lastGoodId);
    static void sendEvent_socketRequestTime(const std::string& cmd, const std::string& eventName, int timeOuts);
    static void sendEvent_httpRequestTime(const std::string& name, long code, int seconds);
    // Coarse enough to be counted: "[5,10)".
    static std::string getFbEventParamsRequestTime(int seconds);
    static void sendEvent_unreadable(const std::string& reason);
};

// Runs what reads a message of the server. One that doesn't fit is noted, and nothing else comes of it.
template <class Function> void guardReading(Function&& read) {
    try {
        std::forward<Function>(read)();
    } catch (const ajson::exception& error) {
        NetErrorAnalyticUtils::sendEvent_unreadable(error.what());
    }
}
