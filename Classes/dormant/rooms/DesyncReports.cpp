/*
 * Appends reports by frame to the outgoing data of the shared VSCmdCenter, or sends a map of logs
 * in a separate message, which leaves the queued reports as they are.
 */
#include "dormant/rooms/DesyncReports.h"

#include <sstream>

#include "kit/Log.h"
#include "online/VSCmdCenter.h"

namespace {

VSCmdCenter& center() { return *VSCmdCenter::getInstance(); }

}  // namespace

void pushCheckSum(int checkSum, int frameId) { center().getOutgoing().checkSumDatas.push_back({checkSum, frameId}); }

void pushCheckLog(int frameId, const std::string& text) { center().getOutgoing().keyLogs.push_back({frameId, text}); }

void sendCheckError(const std::map<int, std::string>& logs) {
    C2SCmdRoot message;
    message.data.host = center().isHost();
    for (const auto& [frame, text] : logs) {
        Log::info("!!frame %d log %s", frame, text.c_str());
        message.data.keyLogs.push_back({frame, text});
    }
    center().send(message);
}

std::string fToStr(float number) {
    std::ostringstream text;
    // With the stream's default precision, 1234.5678f becomes "1234.57" and 0.5f stays "0.5".
    text << number;
    return text.str();
}
