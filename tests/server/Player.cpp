/*
 * Turns commands into frames with a checksum, sends them, and sorts what comes back into replies
 * and push messages. logIn() stores the player id that the checksums of later requests need, so it
 * comes before ask(). read() and takePushMessages() sort through the same function, so each keeps
 * for the other what it doesn't return.
 */
#include "tests/server/Player.h"

#include <chrono>

namespace {

constexpr auto timeout = std::chrono::seconds(2);

}  // namespace

Player::Player(GameServer& server) : WebSocketClient(server, server.socketUrl()), server(server) {}

void Player::sortMessages() {
    for (const std::string& text : takeMessages()) {
        const Json message = Json::parse(text);
        // A message without an event name answers no request. Replies are kept as raw text, so
        // that tests can compare them byte for byte.
        if (message["header"]["event_name"].toText().empty()) {
            pushMessages.push_back(message);
        } else {
            replies.push_back(text);
        }
    }
}

std::string Player::read() {
    const auto start = std::chrono::steady_clock::now();
    while (replies.empty() && isOpen && std::chrono::steady_clock::now() - start < timeout) sortMessages();
    if (replies.empty()) return "";
    const std::string first = replies.front();
    replies.erase(replies.begin());
    return first;
}

std::vector<Json> Player::takePushMessages() {
    isConnected();  // reads everything in transit
    sortMessages();
    return std::exchange(pushMessages, {});
}

std::string Player::request(const std::string& command, const std::string& data, int messageId,
                            const std::string& name) {
    JsonWriter header;
    header.startObject().key("cmd").text(command).key("event_name").text(name).endObject();
    // The checksum covers the data as parsed and written again, so whitespace in `data` doesn't
    // change it, though the frame carries the original text.
    const std::string checksum = requestChecksum(Settings::In(), header.result(), id, Json::parse(data).write());
    const std::string numbered = messageId ? ",\"msgId\":" + std::to_string(messageId) : "";
    return "{\"header\":" + header.result() + ",\"data\":" + data + numbered + ",\"cs\":\"" + checksum +
           "\",\"roll\":1}";
}

Json Player::logIn(const std::string& account, NetModelSpace::UserLoginParameter::EN_LOGIN_TYPE type,
                   const std::string& device) {
    NetModelSpace::UserLoginParameter login;
    login.cid = 3;
    login.plat_account = account;
    login.Name = account;
    login.imei = device;
    login.login_type = type;
    const Json reply = Json::parse(exchange(request(command::logIn, ajson::write(login), 0, "thirdPartyLogin1")));
    // A refused login leaves the id and the message number as they were.
    if (reply["code"].toInt(-1) != 0) return reply;
    id = reply["data"]["basicUserInfo"]["ID"].toInt();
    if (type == LoginScreen) lastMessageId = reply["data"]["initMsgId"].toInt();
    return reply;
}

Json Player::ask(const std::string& command, const std::string& data, const std::string& name) {
    // Counts up before sending: after an initMsgId of 10000, the first request gets 10001.
    return Json::parse(exchange(request(command, data, ++lastMessageId, name)));
}

int Player::profile(const std::string& member) { return server.getProfile(id)[member].toInt(); }
