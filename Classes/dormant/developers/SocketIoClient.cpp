#include "dormant/developers/SocketIoClient.h"

#include <algorithm>

#include "kit/Json.h"

namespace {

// Packet types: the first digit belongs to the connection, the second one to the event protocol on top of it.
constexpr const char *openPacket = "0", *pingPacket = "2", *pongPacket = "3";
constexpr const char *connectPacket = "40", *disconnectPacket = "41", *eventPacket = "42", *errorPacket = "44";

}  // namespace

bool SocketIoClient::init(Delegate& listener, const std::string& url) {
    delegate = &listener;
    socket = WebSocket::create(*this, url + "/socket.io/?EIO=4&transport=websocket");
    return socket;
}

void SocketIoClient::disconnect() {
    socket->send(disconnectPacket);
    socket->close();
}

// The delegate may release this client, so a call to it always comes last.
void SocketIoClient::onMessage(WebSocket*, const std::string& packet) {
    if (packet.starts_with(openPacket)) return socket->send(connectPacket);
    if (packet.starts_with(pingPacket)) return socket->send(pongPacket);
    if (packet.starts_with(connectPacket)) return delegate->onConnect(this);
    if (packet.starts_with(disconnectPacket)) return socket->closeInBackground();
    if (packet.starts_with(eventPacket)) return dispatchEvent(packet.substr(std::min(packet.find('['), packet.size())));
    if (packet.starts_with(errorPacket)) {
        socket->closeInBackground();
        delegate->onError(this, Json::parse(packet.substr(2))["message"].toText());
    }
}

void SocketIoClient::dispatchEvent(const std::string& json) {
    const Json event = Json::parse(json);
    const std::string name = event[size_t(0)].toText(), data = event[size_t(1)].write();
    if (name == "message") return delegate->onMessage(this, data);
    const auto found = handlers.find(name);
    if (found == handlers.end()) return;
    const OnEvent handler = found->second;
    handler(data);
}
