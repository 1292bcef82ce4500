/*
 * Packs the data of several commands into one JSON object, sends it as command 800 and splits the
 * reply into one entry per command that was asked for.
 */
#include "dormant/commands/SocketSendMsgUtils_MixedProtocol.h"

#include "kit/Json.h"
#include "ui/base/CommonUtils.h"

using Sender = SocketSendMsgUtils_MixedProtocol;

namespace {

constexpr const char* sampleValues =
    R"({"TestSetBool":true,"TestSetInt":123,"TestSetFloat":1.5,"TestSetDouble":0.25,"TestSetString":"someString"})";

}  // namespace

void Sender::sendMsg_MixedProtocol(const std::string& name, const Commands& commands, Done<Commands> done) {
    JsonWriter json;
    json.startObject();
    // The data goes in as it is, so each string must already be valid JSON. The map puts the
    // commands in the order of their text.
    for (const auto& [command, data] : commands) json.key(command).raw(data);

    const auto onData = [=](const std::string& reply) {
        Commands replies;
        // Goes by the commands sent, not by the keys of the reply, so the caller finds an entry
        // for each command it asked for.
        for (const auto& [command, data] : commands) {
            replies[command] = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(reply, command);
        }
        if (done) done(true, replies);
    };
    const auto onError = [done](const std::string&, NetModelSpace::BasicDetail_errorModel) {
        if (done) done(false, {});
    };
    sendMsg_raw_withDataString("800", name, json.endObject().result(), onData, onError);
}

void Sender::demoUse00() {
    const std::string data = R"({"306":{},"302":{"holderId":0},"401":)" + std::string(sampleValues) + "}";
    sendMsg_raw_withDataString("800", "TestEventName00", data, nullptr, nullptr);
}

void Sender::demoUse01() {
    sendMsg_MixedProtocol("TestEventName01",
                          {{"306", R"({"emptyName":0})"}, {"302", R"({"holderId":0})"}, {"401", sampleValues}},
                          nullptr);
}
