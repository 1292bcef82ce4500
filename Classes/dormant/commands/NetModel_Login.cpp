/*
 * Writes the login request as JSON and reads a header back from a message. The constructors gather
 * header and data, one delegating to the other, and getJsonString puts both into one text.
 */
#include "dormant/commands/NetModel_Login.h"

#include "kit/Json.h"
#include "kit/Log.h"

NetModel_Header::NetModel_Header(std::string cmd, std::string event_name)
    : cmd(std::move(cmd)), event_name(std::move(event_name)) {}

NetModel_Header NetModel_Header::getNetModelHeaderWithString(std::string& message) {
    const Json request = Json::parse(message);
    // Text that doesn't parse gives a header with both fields empty; text that does parse must
    // hold cmd and event_name as texts.
    if (!request) return {};
    const Json header = request["header"];
    Log::check(header["cmd"].isText() && header["event_name"].isText());
    return {header["cmd"].toText(), header["event_name"].toText()};
}

NetModel_Parameter_Login::NetModel_Parameter_Login(const std::string& cmd, const std::string& event_name, int uid,
                                                   int cid, const std::string& imei, const std::string& platform_token)
    : NetModel_Parameter_Login(NetModel_Header(cmd, event_name), uid, cid, imei, platform_token) {}

NetModel_Parameter_Login::NetModel_Parameter_Login(const NetModel_Header& header, int uid, int cid,
                                                   const std::string& imei, const std::string& platform_token)
    : uid(uid), cid(cid), imei(imei), platform_token(platform_token) {
    // The header is private in the base class, so it is set in the body through the setter, not in
    // the initializer list.
    setHeader(header);
}

std::string NetModel_Parameter_Login::getJsonString() {
    // Goes through the virtual getter, so an overridden getHeader changes the output, while uid
    // and the other data come straight from the fields.
    const NetModel_Header header = getHeader();
    JsonWriter json;
    json.startObject().key("header").startObject();
    json.key("cmd").text(header.getCmd()).key("event_name").text(header.getEvent_name()).endObject();
    json.key("data").startObject();
    json.key("uid").integer(uid).key("cid").integer(cid);
    json.key("imei").text(imei).key("platform_token").text(platform_token);
    return json.endObject().endObject().result();
}
