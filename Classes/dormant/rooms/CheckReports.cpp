/*
 * Adds checksums and logs by frame to the outgoing message, whereas sendCheckError builds a
 * message of its own and sends that at once.
 */
#include "online/VSCmdCenter.h"

void VSCmdCenter::pushCheckSum(int checkSum, int frameId) {
    outgoing.data.checkSumDatas.push_back({checkSum, frameId});
}

void VSCmdCenter::pushCheckLog(int frameId, const std::string& text) {
    outgoing.data.keyLogs.push_back({frameId, text});
}

void VSCmdCenter::sendCheckError(const std::map<int, std::string>& logs) {
    C2SCmdRoot message;
    message.data.host = isHost();
    for (const auto& [frame, text] : logs) message.data.keyLogs.push_back({frame, text});
    send(message);
}
