/*
 * Wraps a command's data in an envelope, sends it through WWebSocketUtils and sorts the reply into
 * success or failure. Just one of the two callbacks runs for a reply that can be read.
 */
#include "NetSystem/connection/SocketSendMsgUtils.h"

#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "ui/base/CommonUtils.h"

void SocketSendMsgUtils_abstract::sendMsg_raw(const std::string& cmd, const std::string& eventName,
                                              const std::string& envelope, OnModel<std::string> onData, OnError onError,
                                              SendFlags flags) {
    // Captures by value, as the reply arrives long after this call has returned.
    const auto onReply = [=](const std::string& reply) {
        const auto result = ajson::read<NetModelSpace::BasicDetail_errorModel>(reply);
        if (flags.autoHandleError) NetExceptionHandler_errorCode::handleException_withExceptionCode(result.code);

        const auto fail = [&](const char* message) {
            if (onError) onError(message, result);
        };
        if (result.code != 0) return fail("sendMsg => error01 ==> has error code (code is not default 0)!");
        const std::string data = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(reply, "data");
        // A reply with code 0 but no data counts as a failure too; onError then gets a result
        // whose code is 0.
        if (data.empty()) return fail("sendMsg => error00 = data is {}!");
        if (onData) onData(data);
    };
    WWebSocketUtils::getInstance()->sendMessageWithCallback(envelope, cmd, eventName, onReply, flags);
}

std::string SocketSendMsgUtils_abstract::getEnvelope(const std::string& cmd, const std::string& eventName,
                                                     const std::string& data) {
    NetModelSpace::Header header;
    header.cmd = cmd;
    header.event_name = eventName;
    // Joined as text, since the data is already JSON. The closing brace has to stay last: the
    // message id is inserted before it.
    return "{\"header\":" + ajson::write(header) + ",\"data\":" + data + "}";
}
