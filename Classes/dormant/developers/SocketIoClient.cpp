#include "dormant/developers/SocketIoClient.h"

#include <algorithm>

#include "kit/Json.h"

namespace {

// Packet types: the first digit belongs to the connection, the second one to the event protocol on top of it.
constexpr const char *hello = "0", *ping = "2", *pong = "3";
constexpr const char *join = "40", *leave = "41", *event = "42", *refusal = "44";

}  // namespace

bool SocketIoClient::init(Delegate& listener, const std::string& url) {
    delegate = &listener;
    socket = WebSocket::create(*this, url + "/socket.io/?EIO=4&transport=websocket");
    return socket;
}

void SocketIoClient::disconnect() {
    socket->send(leave);
    socket->close();
}

// The delegate may release this client, so a call to it always comes last.
void SocketIoClient::onMessage(WebSocket*, const std::string& packet) {
    if (packet.starts_with(hello)) return socket->send(join);
    if (packet.starts_with(ping)) return socket->send(pong);
    if (packet.starts_with(join)) return delegate->onConnect(this);
    if (packet.starts_with(leave)) return socket->closeInBackground();
    if (packet.starts_with(event)) return tell(packet.substr(std::min(packet.find('['), packet.size())));
    if (packet.starts_with(refusal)) {
        socket->closeInBackground();
        delegate->onError(this, Json::parse(packet.substr(2))["message"].toText());
    }
}

void SocketIoClient::tell(const std::string& json) {
    const Json event = Json::parse(json);
    const std::string name = event[size_t(0)].toText(), data = event[size_t(1)].write();
    if (name == "message") return delegate->onMessage(this, data);
    const auto found = handlers.find(name);
    if (found == handlers.end()) return;
    const OnEvent handler = found->second;
    handler(data);
}
