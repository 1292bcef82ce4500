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

constexpr size_t longestMessage = 1 << 16, longestBody = 1 << 14;
constexpr size_t maxBytesPerGuest = 4 << 20, maxBytesInAll = 64 << 20;  // bytes held for one guest, and for all
constexpr int bytesAtOnce = 1 << 12;  // read from one guest before the next one's turn
constexpr int secondsToLeave = 5;
constexpr double secondsOfPolling = 0.02;  // at most, so that a flood of messages can't block the server's clock

// A guest may use a quarter of the server's time, and save up some seconds of it. A new one starts with enough for
// signing in, but not for guessing names.
constexpr double share = 0.25, atFirst = 0.5, maxSaved = 2;
constexpr double costly = 0.002;  // seconds; such a message pauses the guest even if it has time left

double secondsNow() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

constexpr size_t otherFiles = 100;  // that the program has open beside its connections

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
bool isOneAddress(const std::string& text) {
    in_addr address{};
    return inet_pton(AF_INET, text.c_str(), &address) == 1 && address.s_addr != INADDR_ANY;
}

}  // namespace

// The callbacks for libwebsockets.
struct Network::Callbacks {
    static Network& networkOf(lws* wire) { return *static_cast<Network*>(lws_context_user(lws_get_context(wire))); }

    // Browsers send an Origin header, the game doesn't. They are refused, or any web page could act as a player.
    static bool isFromBrowser(lws* wire) { return lws_hdr_total_length(wire, WSI_TOKEN_ORIGIN) > 0; }

    static std::string parameter(lws* wire, const char* name) {
        char buffer[512];
        const char* const value = lws_get_urlarg_by_name(wire, name, buffer, sizeof buffer);
        return value ? value : "";
    }

    // Tracks all connections, even those that never send a request.
    static void count(lws* wire, lws_callback_reasons reason) {
        Network& network = networkOf(wire);
        if (reason == LWS_CALLBACK_WSI_DESTROY) network.connections.erase(wire);
        if (reason != LWS_CALLBACK_SERVER_NEW_CLIENT_INSTANTIATED) return;
        network.connections[wire].lastActive = ++network.activityCount;
        network.limitConnections();
    }

    static int onSocket(lws* wire, lws_callback_reasons reason, void* user, void* data, size_t length) {
        Network& network = networkOf(wire);
        int* const guest = static_cast<int*>(user);
        switch (reason) {
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return isFromBrowser(wire) ? -1 : 0;
            case LWS_CALLBACK_ESTABLISHED: network.enter(*guest = ++network.lastGuest, wire); break;
            case LWS_CALLBACK_CLOSED:
                if (*guest) network.leave(*guest);  // a refused web page has never entered
                break;
            case LWS_CALLBACK_RECEIVE: return network.receive(*guest, static_cast<const char*>(data), length) ? 0 : -1;
            case LWS_CALLBACK_SERVER_WRITEABLE: return network.writeNext(*guest) ? 0 : -1;
            case LWS_CALLBACK_HTTP: return -1;  // HTTP requests have a port of their own
            default: count(wire, reason);
        }
        return 0;
    }

    static int onPage(lws* wire, lws_callback_reasons reason, void*, void* data, size_t length) {
        Network& network = networkOf(wire);
        switch (reason) {
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return -1;
            case LWS_CALLBACK_HTTP: {
                if (isFromBrowser(wire)) return -1;
                const std::string path(static_cast<const char*>(data), length);
                network.visits[wire] = {{path, parameter(wire, "s="), parameter(wire, "encodeData=")}};
                const bool hasBody = lws_hdr_total_length(wire, WSI_TOKEN_HTTP_CONTENT_LENGTH) > 0;
                return hasBody || network.answer(wire) ? 0 : -1;
            }
            case LWS_CALLBACK_HTTP_BODY: {
                std::string& body = network.visits[wire].request.body;
                body.append(static_cast<const char*>(data), std::min(length, longestBody - body.size()));
                break;
            }
            case LWS_CALLBACK_HTTP_BODY_COMPLETION: return network.answer(wire) ? 0 : -1;
            case LWS_CALLBACK_HTTP_WRITEABLE: {
                std::string body = std::move(network.visits[wire].page.body);
                auto* const bytes = reinterpret_cast<unsigned char*>(body.data());
                if (lws_write(wire, bytes, body.size(), LWS_WRITE_HTTP_FINAL) < 0) return -1;
                // The library serves nobody else while one connection sends body after body.
                if (!network.visits[wire].request.body.empty()) return -1;
                return lws_http_transaction_completed(wire) ? -1 : 0;
            }
            case LWS_CALLBACK_CLOSED_HTTP: network.visits.erase(wire); break;
            default: count(wire, reason);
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
    info.pt_serv_buf_size = bytesAtOnce;
    info.fd_limit_per_thread = unsigned(this->maxConnections + otherFiles);  // without it there is no limit
    context = lws_create_context(&info);
}

Network::~Network() {
    if (context) lws_context_destroy(context);
    ev_loop_destroy(loop);
}

int Network::open(const std::string& address, int port, PageOwner& owner) {
    static const lws_protocols pages[] = {{"", Callbacks::onPage, 0, bytesAtOnce}, {}};
    return listen(address, port, pages, &owner);
}

int Network::open(const std::string& address, int port, SocketHandler& handler) {
    static const lws_protocols sockets[] = {{"", Callbacks::onSocket, sizeof(int), bytesAtOnce}, {}};
    return listen(address, port, sockets, &handler);
}

int Network::listen(const std::string& address, int port, const lws_protocols* protocols, void* owner) {
    if (!isOneAddress(address)) return 0;
    static const lws_retry_bo_t silenceIsFine{};
    lws_context_creation_info info{};
    info.iface = addresses.emplace_back(address).c_str();
    info.port = port;
    info.protocols = protocols;
    info.user = owner;
    // With IPv6 the library would listen on every address of the machine, whatever was asked for.
    info.options = LWS_SERVER_OPTION_FAIL_UPON_UNABLE_TO_BIND | LWS_SERVER_OPTION_DISABLE_IPV6;
    info.retry_and_idle_policy = &silenceIsFine;
    lws_vhost* const door = context ? lws_create_vhost(context, &info) : nullptr;
    return door ? lws_get_vhost_listen_port(door) : 0;
}

void Network::poll() {
    const double start = secondsNow();
    do {
        hasMoved = resumeNext();
        ev_run(loop, EVRUN_NOWAIT);
    } while (hasMoved && secondsNow() - start < secondsOfPolling);
}

void Network::wait(double seconds) {
    if (!paused.empty()) seconds = std::min(seconds, 0.005);
    const auto ring = [](auto...) {};
    ev_timer alarm;
    ev_timer_init(&alarm, ring, seconds, 0);
    ev_timer_start(loop, &alarm);
    ev_run(loop, EVRUN_ONCE);
    ev_timer_stop(loop, &alarm);
}

// ---- Limits

void Network::enter(int number, lws* wire) {
    SocketHandler* const handler = static_cast<SocketHandler*>(lws_vhost_user(lws_get_vhost(wire)));
    char path[64] = "";
    lws_hdr_copy(wire, path, sizeof path, WSI_TOKEN_GET_URI);
    guests[number] = {.wire = wire, .handler = handler, .path = path, .time = atFirst, .countedAt = secondsNow()};
}

void Network::leave(int number) {
    const auto guest = guests.find(number);
    bytesHeld -= guest->second.bytes;
    SocketHandler* const handler = guest->second.handler;
    guests.erase(guest);
    std::erase(paused, number);
    handler->onLeave(number);
}

void Network::markSignedIn(int guest) { connections[guests.at(guest).wire].isAnonymous = false; }

void Network::limitConnections() {
    if (connections.size() <= maxConnections) return;
    const auto connection =
        std::min_element(connections.begin(), connections.end(), [](const auto& one, const auto& other) {
            return std::pair(!one.second.isAnonymous, one.second.lastActive) <
                   std::pair(!other.second.isAnonymous, other.second.lastActive);
        });
    if (!connection->second.isAnonymous) Log::warning("too many connections: an idle one is closed");
    lws_set_timeout(connection->first, PENDING_TIMEOUT_CLOSE_SEND, LWS_TO_KILL_ASYNC);
    connection->second = {.lastActive = UINT64_MAX, .isAnonymous = false};
}

// Counts the bytes held for guests. When there are too many, the guest with the most is disconnected.
void Network::hold(Guest& guest, int64_t bytes) {
    guest.bytes += bytes;
    bytesHeld += bytes;
    if (guest.bytes > maxBytesPerGuest) return drop(guest);
    if (bytesHeld <= maxBytesInAll) return;
    drop(std::max_element(guests.begin(), guests.end(), [](const auto& one, const auto& other) {
             return one.second.bytes < other.second.bytes;
         })->second);
}

void Network::drop(Guest& guest) {
    Log::warning("a guest doesn't read its messages");
    bytesHeld -= std::exchange(guest.bytes, 0);
    guest.bytesInFlight = 0;
    guest.incoming.clear();
    guest.outgoing.clear();
    hangUp(guest);
}

void Network::pay(Guest& guest, double seconds) {
    const double now = secondsNow();
    guest.time = std::min(guest.time + (now - std::exchange(guest.countedAt, now)) * share, maxSaved) - seconds;
}

void Network::charge(int number, double seconds) {
    const auto guest = guests.find(number);
    if (guest != guests.end()) pay(guest->second, seconds);
}

// Resumes one paused guest at a time, so that all others are served between two busy ones.
bool Network::resumeNext() {
    const auto next = std::find_if(paused.begin(), paused.end(), [this](int number) {
        pay(guests.at(number), 0);
        return guests.at(number).time >= 0;
    });
    if (next == paused.end()) return false;
    lws_rx_flow_control(guests.at(*next).wire, 1);
    paused.erase(next);
    return true;
}

std::string Network::addressOf(int number) const {
    char address[64] = "";
    const auto guest = guests.find(number);
    if (guest != guests.end()) lws_get_peer_simple(guest->second.wire, address, sizeof address);
    return address;
}

// ---- Websockets

bool Network::receive(int number, const char* data, size_t length) {
    hasMoved = true;
    Guest& guest = guests.at(number);
    if (guest.isLeaving) return true;
    connections[guest.wire].lastActive = ++activityCount;
    if (guest.incoming.size() + length > longestMessage) {
        Log::warning("guest %d sends a message of more than 64 KB", number);
        lws_close_reason(guest.wire, LWS_CLOSE_STATUS_MESSAGE_TOO_LARGE, nullptr, 0);
        return false;
    }
    guest.incoming.append(data, length);
    hold(guest, int64_t(length));
    const bool isWhole = lws_is_final_fragment(guest.wire) && lws_remaining_packet_payload(guest.wire) == 0;
    if (!isWhole || guest.isLeaving) return true;
    const double start = Clock::cpuTime();
    hold(guest, -int64_t(guest.incoming.size()));
    guest.handler->onMessage(number, std::exchange(guest.incoming, {}));
    const double cost = Clock::cpuTime() - start;
    pay(guest, cost);
    if (guest.time >= atFirst / 2 && cost < costly) return true;
    paused.push_back(number);
    lws_rx_flow_control(guest.wire, 0);
    return true;
}

void Network::send(int number, const std::string& message) {
    const auto found = guests.find(number);
    if (found == guests.end() || found->second.isLeaving) return;
    Guest& guest = found->second;
    guest.outgoing.push_back(std::string(LWS_PRE, '\0') + message);  // with room for the library's header
    lws_callback_on_writable(guest.wire);
    hold(guest, int64_t(message.size()));
}

void Network::hangUp(int number) {
    const auto guest = guests.find(number);
    if (guest != guests.end()) hangUp(guest->second);
}

void Network::hangUp(Guest& guest) {
    guest.isLeaving = true;
    lws_callback_on_writable(guest.wire);
    lws_set_timeout(guest.wire, PENDING_TIMEOUT_CLOSE_SEND, secondsToLeave);
}

// False ends the connection.
bool Network::writeNext(int number) {
    Guest& guest = guests.at(number);
    hold(guest, -int64_t(std::exchange(guest.bytesInFlight, 0)));
    if (guest.outgoing.empty()) {
        if (guest.isLeaving) lws_close_reason(guest.wire, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return !guest.isLeaving;
    }
    hasMoved = true;
    std::string message = std::move(guest.outgoing.front());
    guest.outgoing.pop_front();
    const size_t length = guest.bytesInFlight = message.size() - LWS_PRE;
    // The library buffers what the network doesn't take at once, and calls back when that is sent.
    const bool isLong = length > size_t(bytesAtOnce);
    if (isLong || !guest.outgoing.empty() || guest.isLeaving) lws_callback_on_writable(guest.wire);
    return lws_write(guest.wire, reinterpret_cast<unsigned char*>(message.data()) + LWS_PRE, length, LWS_WRITE_TEXT) >=
           0;
}

// ---- Pages

// Sends the HTTP header; the body follows when the connection is writable.
bool Network::answer(lws* wire) {
    hasMoved = true;
    Visit& visit = visits[wire];
    visit.page = static_cast<PageOwner*>(lws_vhost_user(lws_get_vhost(wire)))->onRequest(visit.request);
    unsigned char head[LWS_PRE + 1024], *const start = head + LWS_PRE, *const end = head + sizeof head;
    unsigned char* at = start;
    if (lws_add_http_common_headers(wire, visit.page.status, visit.page.type.c_str(), visit.page.body.size(), &at,
                                    end) ||
        lws_finalize_write_http_header(wire, start, &at, end)) {
        return false;
    }
    lws_callback_on_writable(wire);
    return true;
}

}  // namespace server
