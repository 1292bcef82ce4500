/*
 * Bundles several commands into one message: a JSON object with a member for each command. The
 * reply is split again by the same keys.
 */
#include "NetSystem/senders/SocketSendMsgUtils_MixedProtocol.h"

#include "kit/Json.h"
#include "ui/base/CommonUtils.h"

void SocketSendMsgUtils_MixedProtocol::sendMsg_MixedProtocol(const std::string& name, const Commands& commands,
                                                             Done<Commands> done) {
    JsonWriter json;
    json.startObject();
    // `data` goes in unquoted, so it must already be valid JSON: command "a" with data [1] gives
    // {"a":[1]}.
    for (const auto& [command, data] : commands) json.key(command).raw(data);
    ask<std::string>("800", name, json.endObject().result(), {[=](bool succeeded, const std::string& reply) {
                         Commands replies;
                         for (const auto& [command, data] : commands) {
                             // After a failure `done` gets an empty map.
                             if (!succeeded) break;
                             replies[command] =
                                 CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(reply, command);
                         }
                         if (done) done(succeeded, replies);
                     }});
}
