/*
 * Writes each network event as one log line, at info level except for unreadable messages, which
 * are warnings. Nothing is kept between calls, and the duration of a lookup appears only as a
 * range.
 */
#include "NetSystem/connection/NetErrorAnalyticUtils.h"

#include "kit/Log.h"

void NetErrorAnalyticUtils::sendEvent(int code, const std::string& name) {
    Log::info("Game server: code %d, %s", code, name.c_str());
}

void NetErrorAnalyticUtils::sendEvent_wrongMsgId(const std::string& cmd, const std::string& eventName, int receivedId,
                                                 int lastSentId, int lastAnsweredId) {
    Log::info("Game server: unexpected reply %s \"%s\" to message %d; last sent %d, last answered %d", cmd.c_str(),
              eventName.c_str(), receivedId, lastSentId, lastAnsweredId);
}

void NetErrorAnalyticUtils::sendEvent_socketRequestTime(const std::string& cmd, const std::string& eventName,
                                                        int timeOuts) {
    Log::info("Game server: no answer to %s \"%s\", timeout %d", cmd.c_str(), eventName.c_str(), timeOuts);
}

void NetErrorAnalyticUtils::sendEvent_httpRequestTime(const std::string& name, long status, int seconds) {
    // The range is a temporary string that lives until the call has ended, so its pointer stays
    // valid for the formatting.
    Log::info("Game server: %s answered with %ld after %s seconds", name.c_str(), status,
              getFbEventParamsRequestTime(seconds).c_str());
}

std::string NetErrorAnalyticUtils::getFbEventParamsRequestTime(int seconds) {
    // Tested upwards, so each test can rely on the one before: 7 fails the first, passes the
    // second and gives "[5,10)".
    return seconds < 5 ? "[0,5)" : seconds < 10 ? "[5,10)" : seconds < 20 ? "[10,20)" : "(20,?)";
}

void NetErrorAnalyticUtils::sendEvent_unreadable(const std::string& reason) {
    Log::warning("Game server: a message can't be read, %s", reason.c_str());
}
