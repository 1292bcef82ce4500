/*
 * Runs two servers on the loopback address inside the calling thread, so a test decides when
 * network work happens. In the WebSocket one, send(), ping() and disconnect() just record what to
 * do. poll() asks libwebsockets for a writable callback, and write() then sends one queued frame
 * per callback. In the HTTP one, poll() accepts clients, collects their bytes and lets answer()
 * reply once a request is complete.
 */
#include "tests/engine/Peers.h"

#include <arpa/inet.h>
#include <libwebsockets.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <utility>

// ---- Websocket

struct WebSocketPeer::Callbacks {
    static int onEvent(lws* handle, lws_callback_reasons reason, void*, void* data, size_t length) {
        WebSocketPeer& peer = *static_cast<WebSocketPeer*>(lws_context_user(lws_get_context(handle)));
        switch (reason) {
            case LWS_CALLBACK_ESTABLISHED: peer.client = handle; break;
            // Clearing the queue and the flag keeps leftovers of this connection from reaching the
            // next client.
            case LWS_CALLBACK_CLOSED: peer.client = nullptr, peer.isLeaving = false, peer.outgoing.clear(); break;
            case LWS_CALLBACK_RECEIVE_PONG: ++peer.pongs; break;
            case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE: ++peer.closeFrames; break;
            case LWS_CALLBACK_RECEIVE:
                peer.incoming.append(static_cast<const char*>(data), length);
                // A message can arrive in several pieces, so it counts as received when its last
                // fragment has no payload left to come. The exchange leaves the buffer empty for
                // the next message.
                if (lws_is_final_fragment(handle) && lws_remaining_packet_payload(handle) == 0) {
                    peer.received.push_back(std::exchange(peer.incoming, {}));
                }
                break;
            // Returning -1 makes libwebsockets close the connection.
            case LWS_CALLBACK_SERVER_WRITEABLE: return peer.write() ? 0 : -1;
            default: break;
        }
        return 0;
    }
};

WebSocketPeer::WebSocketPeer() {
    // libwebsockets keeps using this table after the constructor returns, so it has to be static.
    // The empty entry ends it.
    static const lws_protocols protocols[] = {{"", Callbacks::onEvent, 0, 1 << 16}, {}};
    lws_set_log_level(0, nullptr);
    lws_context_creation_info info{};
    info.iface = "127.0.0.1";
    info.protocols = protocols;
    info.user = this;
    // With this option the context has no listener of its own until the virtual host is created.
    // Port 0 lets the system choose a free one, which is read back below.
    info.options = LWS_SERVER_OPTION_EXPLICIT_VHOSTS;
    context = lws_create_context(&info);
    port = lws_get_vhost_listen_port(lws_create_vhost(context, &info));
}

WebSocketPeer::~WebSocketPeer() { lws_context_destroy(context); }

void WebSocketPeer::poll() {
    if (client && (!outgoing.empty() || isLeaving)) lws_callback_on_writable(client);
    // The negative timeout serves what is ready without waiting.
    lws_service(context, -1);
}

void WebSocketPeer::send(const std::string& message, size_t fragment) {
    for (size_t at = 0; at < message.size(); at += fragment) {
        const bool isLast = at + fragment >= message.size();
        // With a fragment size of 2, "hello" becomes "he" as text, then "ll" and "o" as
        // continuations, and just "o" is marked final. An empty message queues nothing, and the
        // size must be above zero for the loop to advance.
        outgoing.push_back({message.substr(at, fragment), lws_write_ws_flags(LWS_WRITE_TEXT, at == 0, isLast)});
    }
}

void WebSocketPeer::ping() { outgoing.push_back({"still there?", LWS_WRITE_PING}); }
void WebSocketPeer::disconnect() { isLeaving = true; }

bool WebSocketPeer::write() {
    // Closing waits for an empty queue, so frames queued before or after disconnect() still go out
    // first.
    if (outgoing.empty()) return !isLeaving;
    const Frame frame = std::move(outgoing.front());
    outgoing.pop_front();
    // lws_write() puts the frame header into the LWS_PRE bytes before the payload, so they must
    // belong to the buffer.
    std::string bytes = std::string(LWS_PRE, '\0') + frame.bytes;
    auto* const start = reinterpret_cast<unsigned char*>(bytes.data()) + LWS_PRE;
    return lws_write(client, start, frame.bytes.size(), lws_write_protocol(frame.kind)) >= 0;
}

// ---- HTTP

std::string httpAnswer(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

HttpPeer::HttpPeer() : listener(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener, 16);
    // The address was bound with port 0, so the real port is known only after asking the socket.
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
}

HttpPeer::~HttpPeer() {
    for (const auto& [client, request] : clients) close(client);
    close(listener);
}

void HttpPeer::poll() {
    // Non-blocking accepts take all waiting clients and end with an error when none is left. The
    // bare index creates an empty request for the new socket.
    for (int client; (client = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK)) >= 0;) clients[client];
    for (auto each = clients.begin(); each != clients.end();) {
        auto& [client, request] = *each;
        char bytes[4096];
        for (ssize_t count; (count = read(client, bytes, sizeof bytes)) > 0;) request.append(bytes, size_t(count));
        each = answer(client, request) ? clients.erase(each) : std::next(each);
    }
}

bool HttpPeer::answer(int client, const std::string& request) {
    const size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    if (head == std::string::npos) return false;
    // A missing header gives npos, which isn't below head, so the body length is 0. A match inside
    // the body is ignored for the same reason. 16 is the length of "Content-Length: ".
    const size_t body = length < head ? std::stoul(request.substr(length + 16)) : 0;
    if (request.size() < head + 4 + body) return false;

    const size_t start = request.find(' ') + 1;
    // The path lies between the first two spaces: "GET /a HTTP/1.1" gives "/a".
    const auto found = answers.find(request.substr(start, request.find(' ', start) - start));
    // A request without an answer stays with its client and comes here again at the next poll(),
    // so it must not be recorded twice. If its answer is added later, it is sent then.
    if (std::find(requests.begin(), requests.end(), request) == requests.end()) requests.push_back(request);
    if (found == answers.end()) return false;
    (void)!write(client, found->second.data(), found->second.size());
    close(client);
    return true;
}
