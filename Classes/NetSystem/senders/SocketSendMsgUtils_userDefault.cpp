/*
 * Writes and reads key-value pairs, packed into one string by NetCommonUtils. Both writing
 * variants share message 401 and report a single bool. Reading asks for the reply as plain text,
 * because the requested pairs are needed to turn it into a map.
 */
#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"

#include "NetSystem/connection/NetCommonUtils.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_userDefault;

// ---- Writing

void Sender::sendMsg_userDefaultSet(const std::string& name, const std::string& key, const Value& value, OnSet done,
                                    bool playAnim) {
    // The suffix tells single writes from "_mulSet" and "_mulGet4" in the request's name.
    ask<FromServerDefaultModel>("401", name + "_set", NetCommonUtils::getClientToServerDataString(key, value),
                                onlyStatus(std::move(done)), {.playAnim = playAnim});
}

void Sender::sendMsg_userDefaultSet(const std::string& name, const Pairs& pairs, OnSet done, bool playAnim) {
    if (pairs.empty()) return;
    ask<FromServerDefaultModel>("401", name + "_mulSet", NetCommonUtils::getClientToServerDataString(pairs),
                                onlyStatus(std::move(done)), {.playAnim = playAnim});
}

// ---- Reading

void Sender::sendMsg_userDefaultGet(const std::string& name, const Pairs& requested, Done<Map> done) {
    // The lambda keeps its own copy of `requested`, since the reply can arrive after the caller's
    // vector is gone.
    ask<std::string>("406", name + "_mulGet4", NetCommonUtils::getClientToServerDataString(requested),
                     {[=](bool succeeded, const std::string& json) {
                         done(succeeded, NetCommonUtils::getResultMapFromJsonWithOriginalVector(json, requested));
                     }});
}
