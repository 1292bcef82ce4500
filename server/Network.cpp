#include "server/Network.h"

#include <arpa/inet.h>
#include <ev.h>
#include <libwebsockets.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <utility>

#include "kit/Clock.h"
#include "kit/Log.h"

namespace server {

namespace {

constexpr size_t maxMessageBytes = 1 << 16, maxBodyBytes = 1 << 14;
constexpr size_t maxBytesPerClient = 4 << 20, maxBytesTotal = 64 << 20;  // of buffered messages
constexpr int readSize = 1 << 12;  // read from one client before the next one's turn
constexpr int secondsToClose = 5;
constexpr double maxPollingTime = 0.02;  // so that a flood of messages can't block the server's clock

// A client may use a quarter of the server's time, and save up some seconds of it. A new one starts with enough for
// signing in, but not for guessing account names.
constexpr double timeShare = 0.25, initialTime = 0.5, maxSavedTime = 2;
constexpr double costlyMessage = 0.002;  // seconds; a longer one pauses the client even if it has time left

double secondsNow() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Open files of the program, beside its connections. Far more than one server needs: tests start many in one process,
// and libwebsockets 4.3 leaves a file open for each that has ended.
constexpr size_t otherFiles = 400;

// Sets the limit of open files, and returns how many connections it allows. The limit isn't higher than what the
// library may use: otherwise the library finds connections by a linear search.
size_t raiseFileLimit(size_t count) {
    rlimit limit{};
    getrlimit(RLIMIT_NOFILE, &limit);
    limit.rlim_cur = std::min<rlim_t>(count + otherFiles, limit.rlim_max);
    setrlimit(RLIMIT_NOFILE, &limit);
    return std::min(count, std::max(limit.rlim_cur, 2 * otherFiles) - otherFiles);
}

// The library listens on all addresses if it can't parse this one. 0.0.0.0 is refused too: players can't connect to it.
bool isSingleAddress(const std::string& text) {
    in_addr address{};
    return inet_pton(AF_INET, text.c_str(), &address) == 1 && address.s_addr != INADDR_ANY;
}

}  // namespace

// The callbacks for libwebsockets.
struct Network::Callbacks {
    static Network& networkOf(lws* socket) { return *static_cast<Network*>(lws_context_user(lws_get_context(socket))); }

    // Browsers send an Origin header, the game doesn't. They are refused, or any web page could act as a player.
    static bool isFromBrowser(lws* socket) { return lws_hdr_total_length(socket, WSI_TOKEN_ORIGIN) > 0; }

    static std::string parameter(lws* socket, const char* name) {
        char buffer[512];
        const char* const value = lws_get_urlarg_by_name(socket, name, buffer, sizeof buffer);
        return value ? value : "";
    }

    // Tracks all connections, even those that never send a request.
    static void trackConnection(lws* socket, lws_callback_reasons reason) {
        Network& network = networkOf(socket);
        if (reason == LWS_CALLBACK_WSI_DESTROY) network.connections.erase(socket);
        if (reason != LWS_CALLBACK_SERVER_NEW_CLIENT_INSTANTIATED) return;
        network.connections[socket].lastActive = ++network.activityCount;
        network.limitConnections();
    }

    static int onWebsocket(lws* socket, lws_callback_reasons reason, void* user, void* data, size_t length) {
        Network& network = networkOf(socket);
        int* const client = static_cast<int*>(user);
        switch (reason) {
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return isFromBrowser(socket) ? -1 : 0;
            case LWS_CALLBACK_ESTABLISHED: network.addClient(*client = ++network.lastClient, socket); break;
            case LWS_CALLBACK_CLOSED:
                if (*client) network.removeClient(*client);  // 0 for a refused web page
                break;
            case LWS_CALLBACK_RECEIVE: return network.receive(*client, static_cast<const char*>(data), length) ? 0 : -1;
            case LWS_CALLBACK_SERVER_WRITEABLE: return network.writeNext(*client) ? 0 : -1;
            case LWS_CALLBACK_HTTP: return -1;  // HTTP requests have a port of their own
            default: trackConnection(socket, reason);
        }
        return 0;
    }

    static int onHttp(lws* socket, lws_callback_reasons reason, void*, void* data, size_t length) {
        Network& network = networkOf(socket);
        switch (reason) {
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return -1;
            case LWS_CALLBACK_HTTP: {
                if (isFromBrowser(socket)) return -1;
                const std::string path(static_cast<const char*>(data), length);
                network.exchanges[socket] = {{path, parameter(socket, "s="), parameter(socket, "encodeData=")}};
                const bool hasBody = lws_hdr_total_length(socket, WSI_TOKEN_HTTP_CONTENT_LENGTH) > 0;
                return hasBody || network.respond(socket) ? 0 : -1;
            }
            case LWS_CALLBACK_HTTP_BODY: {
                std::string& body = network.exchanges[socket].request.body;
                body.append(static_cast<const char*>(data), std::min(length, maxBodyBytes - body.size()));
                break;
            }
            case LWS_CALLBACK_HTTP_BODY_COMPLETION: return network.respond(socket) ? 0 : -1;
            case LWS_CALLBACK_HTTP_WRITEABLE: {
                std::string body = std::move(network.exchanges[socket].response.body);
                auto* const bytes = reinterpret_cast<unsigned char*>(body.data());
                if (lws_write(socket, bytes, body.size(), LWS_WRITE_HTTP_FINAL) < 0) return -1;
                // A request with a body ends the connection: while one sends many, the library serves no other.
                if (!network.exchanges[socket].request.body.empty()) return -1;
                return lws_http_transaction_completed(socket) ? -1 : 0;
            }
            case LWS_CALLBACK_CLOSED_HTTP: network.exchanges.erase(socket); break;
            default: trackConnection(socket, reason);
        }
        return 0;
    }
};

// The library's own event loop scans all connections for each message; libev doesn't.
Network::Network(size_t maxConnections)
    : maxConnections(raiseFileLimit(maxConnections)), loop(ev_loop_new(EVBACKEND_EPOLL)) {
    lws_set_log_level(0, nullptr);
    lws_context_creation_info info{};
    void* loops[] = {loop};
    info.user = this;
    info.options = LWS_SERVER_OPTION_EXPLICIT_VHOSTS | LWS_SERVER_OPTION_LIBEV;
    info.foreign_loops = loops;
    info.pt_serv_buf_size = readSize;
    info.fd_limit_per_thread = unsigned(this->maxConnections + otherFiles);  // without it there is no limit
    context = lws_create_context(&info);
}

Network::~Network() {
    if (context) lws_context_destroy(context);
    ev_loop_destroy(loop);
}

int Network::open(const std::string& address, int port, HttpHandler& handler) {
    static const lws_protocols httpProtocols[] = {{"", Callbacks::onHttp, 0, readSize}, {}};
    return listen(address, port, httpProtocols, &handler);
}

int Network::open(const std::string& address, int port, SocketHandler& handler) {
    static const lws_protocols websocketProtocols[] = {{"", Callbacks::onWebsocket, sizeof(int), readSize}, {}};
    return listen(address, port, websocketProtocols, &handler);
}

int Network::listen(const std::string& address, int port, const lws_protocols* protocols, void* owner) {
    if (!isSingleAddress(address)) return 0;
    static const lws_retry_bo_t noKeepAlive{};
    lws_context_creation_info info{};
    info.iface = addresses.emplace_back(address).c_str();
    info.port = port;
    info.protocols = protocols;
    info.user = owner;
    // With IPv6 the library would listen on all addresses of the machine instead of the given one.
    info.options = LWS_SERVER_OPTION_FAIL_UPON_UNABLE_TO_BIND | LWS_SERVER_OPTION_DISABLE_IPV6;
    info.retry_and_idle_policy = &noKeepAlive;
    lws_vhost* const vhost = context ? lws_create_vhost(context, &info) : nullptr;
    return vhost ? lws_get_vhost_listen_port(vhost) : 0;
}

void Network::poll() {
    const double start = secondsNow();
    do {
        hadTraffic = resumeNextClient();
        ev_run(loop, EVRUN_NOWAIT);
    } while (hadTraffic && secondsNow() - start < maxPollingTime);
}

void Network::wait(double seconds) {
    if (!paused.empty()) seconds = std::min(seconds, 0.005);
    const auto wakeUp = [](auto...) {};
    ev_timer timer;
    ev_timer_init(&timer, wakeUp, seconds, 0);
    ev_timer_start(loop, &timer);
    ev_run(loop, EVRUN_ONCE);
    ev_timer_stop(loop, &timer);
}

// ---- Limits

void Network::addClient(int number, lws* socket) {
    SocketHandler* const handler = static_cast<SocketHandler*>(lws_vhost_user(lws_get_vhost(socket)));
    char path[64] = "";
    lws_hdr_copy(socket, path, sizeof path, WSI_TOKEN_GET_URI);
    clients[number] = {
        .socket = socket, .handler = handler, .path = path, .timeLeft = initialTime, .timeUpdated = secondsNow()};
}

void Network::removeClient(int number) {
    const auto client = clients.find(number);
    totalBytes -= client->second.bytes;
    SocketHandler* const handler = client->second.handler;
    clients.erase(client);
    std::erase(paused, number);
    handler->onDisconnect(number);
}

void Network::markSignedIn(int client) { connections[clients.at(client).socket].isAnonymous = false; }

void Network::limitConnections() {
    if (connections.size() <= maxConnections) return;
    const auto connection =
        std::min_element(connections.begin(), connections.end(), [](const auto& one, const auto& other) {
            return std::pair(!one.second.isAnonymous, one.second.lastActive) <
                   std::pair(!other.second.isAnonymous, other.second.lastActive);
        });
    if (!connection->second.isAnonymous)
        Log::warning("too many connections: closing the one that has been idle longest");
    lws_set_timeout(connection->first, PENDING_TIMEOUT_CLOSE_SEND, LWS_TO_KILL_ASYNC);
    connection->second = {.lastActive = UINT64_MAX, .isAnonymous = false};  // not chosen again
}

// Counts the buffered bytes. Disconnects a client with too many of its own, or the one with the most if the total is
// too high.
void Network::trackBytes(Client& client, int64_t bytes) {
    client.bytes += bytes;
    totalBytes += bytes;
    if (client.bytes > maxBytesPerClient) return dropSlowReader(client);
    if (totalBytes <= maxBytesTotal) return;
    dropSlowReader(std::max_element(clients.begin(), clients.end(), [](const auto& one, const auto& other) {
                       return one.second.bytes < other.second.bytes;
                   })->second);
}

void Network::dropSlowReader(Client& client) {
    Log::warning("a client doesn't read its messages: disconnecting it");
    totalBytes -= std::exchange(client.bytes, 0);
    client.bytesInFlight = 0;
    client.incoming.clear();
    client.outgoing.clear();
    disconnect(client);
}

void Network::spendTime(Client& client, double seconds) {
    const double now = secondsNow();
    client.timeLeft =
        std::min(client.timeLeft + (now - std::exchange(client.timeUpdated, now)) * timeShare, maxSavedTime) - seconds;
}

void Network::charge(int number, double seconds) {
    const auto client = clients.find(number);
    if (client != clients.end()) spendTime(client->second, seconds);
}

// Resumes one paused client at a time, so that all others are served between two busy ones.
bool Network::resumeNextClient() {
    const auto next = std::find_if(paused.begin(), paused.end(), [this](int number) {
        spendTime(clients.at(number), 0);
        return clients.at(number).timeLeft >= 0;
    });
    if (next == paused.end()) return false;
    lws_rx_flow_control(clients.at(*next).socket, 1);
    paused.erase(next);
    return true;
}

std::string Network::addressOf(int number) const {
    char address[64] = "";
    const auto client = clients.find(number);
    if (client != clients.end()) lws_get_peer_simple(client->second.socket, address, sizeof address);
    return address;
}

// ---- Websockets

bool Network::receive(int number, const char* data, size_t length) {
    hadTraffic = true;
    Client& client = clients.at(number);
    if (client.isClosing) return true;
    connections[client.socket].lastActive = ++activityCount;
    if (client.incoming.size() + length > maxMessageBytes) {
        Log::warning("client %d sent a message of more than 64 KB", number);
        lws_close_reason(client.socket, LWS_CLOSE_STATUS_MESSAGE_TOO_LARGE, nullptr, 0);
        return false;
    }
    client.incoming.append(data, length);
    trackBytes(client, int64_t(length));
    const bool isComplete = lws_is_final_fragment(client.socket) && lws_remaining_packet_payload(client.socket) == 0;
    if (!isComplete || client.isClosing) return true;
    const double start = Clock::cpuTime();
    trackBytes(client, -int64_t(client.incoming.size()));
    client.handler->onMessage(number, std::exchange(client.incoming, {}));
    const double cost = Clock::cpuTime() - start;
    spendTime(client, cost);
    if (client.timeLeft >= initialTime / 2 && cost < costlyMessage) return true;
    paused.push_back(number);
    lws_rx_flow_control(client.socket, 0);
    return true;
}

void Network::send(int number, const std::string& message) {
    const auto found = clients.find(number);
    if (found == clients.end() || found->second.isClosing) return;
    Client& client = found->second;
    client.outgoing.push_back(std::string(LWS_PRE, '\0') + message);  // with room for the library's header
    lws_callback_on_writable(client.socket);
    trackBytes(client, int64_t(message.size()));
}

void Network::disconnect(int number) {
    const auto client = clients.find(number);
    if (client != clients.end()) disconnect(client->second);
}

void Network::disconnect(Client& client) {
    client.isClosing = true;
    lws_callback_on_writable(client.socket);
    lws_set_timeout(client.socket, PENDING_TIMEOUT_CLOSE_SEND, secondsToClose);
}

// False ends the connection.
bool Network::writeNext(int number) {
    Client& client = clients.at(number);
    trackBytes(client, -int64_t(std::exchange(client.bytesInFlight, 0)));
    if (client.outgoing.empty()) {
        if (client.isClosing) lws_close_reason(client.socket, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return !client.isClosing;
    }
    hadTraffic = true;
    std::string message = std::move(client.outgoing.front());
    client.outgoing.pop_front();
    const size_t length = client.bytesInFlight = message.size() - LWS_PRE;
    // The library buffers what the network doesn't take at once, and calls back when that is sent.
    const bool isLong = length > size_t(readSize);
    if (isLong || !client.outgoing.empty() || client.isClosing) lws_callback_on_writable(client.socket);
    return lws_write(client.socket, reinterpret_cast<unsigned char*>(message.data()) + LWS_PRE, length,
                     LWS_WRITE_TEXT) >= 0;
}

// ---- HTTP

// Sends the HTTP header; the body follows when the connection is writable.
bool Network::respond(lws* socket) {
    hadTraffic = true;
    HttpExchange& exchange = exchanges[socket];
    exchange.response = static_cast<HttpHandler*>(lws_vhost_user(lws_get_vhost(socket)))->onRequest(exchange.request);
    unsigned char header[LWS_PRE + 1024], *const start = header + LWS_PRE, *const end = header + sizeof header;
    unsigned char* at = start;
    if (lws_add_http_common_headers(socket, exchange.response.status, exchange.response.type.c_str(),
                                    exchange.response.body.size(), &at, end) ||
        lws_finalize_write_http_header(socket, start, &at, end)) {
        return false;
    }
    lws_callback_on_writable(socket);
    return true;
}

}  // namespace server
