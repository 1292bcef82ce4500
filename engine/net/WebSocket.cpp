#include "engine/net/WebSocket.h"

#include <libwebsockets.h>
#include <netdb.h>

#include <thread>
#include <utility>

#include "engine/tree/Scheduler.h"
#include "kit/Clock.h"
#include "kit/Log.h"

namespace {

// The game reconnects every five seconds; by then the last attempt must have ended.
constexpr double connectTimeout = 4.5, closeTimeout = 1.5;  // seconds
constexpr int bufferSize = 64 * 1024;
constexpr int maxRounds = 64;  // per step, so that a flood of messages can't block the game

// Resolves a host to numeric addresses. With AI_NUMERICHOST it accepts only such an address and asks no DNS server.
std::deque<std::string> findAddresses(const std::string& host, int flags) {
    const addrinfo wanted{.ai_flags = flags, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    std::deque<std::string> addresses;
    if (getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0) return addresses;
    for (const addrinfo* each = found; each; each = each->ai_next) {
        char text[NI_MAXHOST];
        if (getnameinfo(each->ai_addr, each->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0) {
            addresses.push_back(text);
        }
    }
    freeaddrinfo(found);
    return addresses;
}

}  // namespace

// Callback of libwebsockets. It only records events: the delegate is called later, when it may destroy the socket.
struct WebSocket::Callbacks {
    static int onEvent(lws* handle, lws_callback_reasons reason, void* user, void* data, size_t length) {
        WebSocket* socket = static_cast<WebSocket*>(user);
        switch (reason) {
            case LWS_CALLBACK_CLIENT_ESTABLISHED: socket->wasOpened = true; break;
            case LWS_CALLBACK_CLIENT_CONNECTION_ERROR: socket->connection = Connection::Idle; break;
            case LWS_CALLBACK_CLIENT_CLOSED: socket->connection = Connection::Closed; break;
            case LWS_CALLBACK_CLIENT_RECEIVE:
                socket->hasProgressed = true;
                socket->incoming.append(static_cast<const char*>(data), length);
                if (lws_is_final_fragment(handle) && lws_remaining_packet_payload(handle) == 0) {
                    socket->received.push_back(std::exchange(socket->incoming, {}));
                }
                break;
            case LWS_CALLBACK_CLIENT_WRITEABLE: return socket->sendNext() ? 0 : -1;
            default: break;
        }
        return 0;
    }
};

// ---- Connecting

bool WebSocket::init(Delegate& delegate, const std::string& url) {
    this->delegate = &delegate;
    deadline = Clock::steady() + connectTimeout;
    if (readUrl(url)) {
        resolveHost();
    } else {
        Log::warning("invalid WebSocket address");
        connection = Connection::Idle;
    }
    pollNextStep();
    return true;
}

bool WebSocket::readUrl(std::string url) {
    const char *scheme = "", *name = "", *rest = "";
    if (lws_parse_uri(url.data(), &scheme, &name, &port, &rest) != 0) return false;
    isSecure = std::string_view(scheme) == "wss";
    host = name;
    path = std::string("/") + rest;
    return (isSecure || std::string_view(scheme) == "ws") && !host.empty() && port > 0 && port < 65536;
}

// DNS can block for many seconds, so it runs on its own thread.
void WebSocket::resolveHost() {
    addresses = findAddresses(host, AI_NUMERICHOST);
    if (!addresses.empty()) {
        connection = Connection::Idle;
        return;
    }
    std::thread([socket = weak(this), name = host] {
        Scheduler::In().performOnMainThread([socket, found = findAddresses(name, AI_ADDRCONFIG)] {
            if (!socket) return;
            socket->addresses = found;
            socket->connection = Connection::Idle;
        });
    }).detach();
}

void WebSocket::connect() {
    static const lws_protocols protocols[] = {{"", Callbacks::onEvent, 0, bufferSize}, {}};
    static const lws_retry_bo_t noIdleTimeout{};
    if (!context) {
        lws_set_log_level(0, nullptr);
        lws_context_creation_info info{};
        info.port = CONTEXT_PORT_NO_LISTEN;
        info.protocols = protocols;
        info.pt_serv_buf_size = bufferSize;
        info.fd_limit_per_thread = 16;
        info.retry_and_idle_policy = &noIdleTimeout;
        info.http_proxy_address = "";  // no proxy: the server may be on this machine
        if (isSecure) info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        context = lws_create_context(&info);
    }
    if (!context || addresses.empty()) {
        connection = Connection::Closed;
        return;
    }
    const std::string address = addresses.front();
    addresses.pop_front();

    lws_client_connect_info info{};
    info.context = context;
    info.address = address.c_str();
    info.port = port;
    info.path = path.c_str();
    info.host = host.c_str();  // the certificate is checked for this name
    info.ssl_connection = isSecure ? LCCSCF_USE_SSL : 0;
    info.retry_and_idle_policy = &noIdleTimeout;
    info.userdata = this;
    connection = Connection::Active;
    handle = lws_client_connect_via_info(&info);
    if (!handle) connection = Connection::Idle;
}

// ---- Each step

void WebSocket::pollNextStep() {
    Scheduler::In().performOnMainThread([socket = weak(this)] {
        if (socket) socket->poll();
    });
}

void WebSocket::poll() {
    const WeakPtr<WebSocket> self = this;  // a callback may release the socket
    if (connection == Connection::Idle) connect();
    processTraffic();
    notifyDelegate();
    if (self && state != State::Closed) pollNextStep();
}

void WebSocket::processTraffic() {
    for (int round = 0; context && round < maxRounds; ++round) {
        hasProgressed = false;
        lws_service(context, -1);  // doesn't block; 0 would
        if (!hasProgressed) return;
    }
}

void WebSocket::notifyDelegate() {
    const WeakPtr<WebSocket> self = this;
    if (state == State::Connecting && wasOpened) {
        state = State::Open;
        delegate->onOpen(this);
    }
    while (self && state == State::Open && !received.empty()) {
        const std::string message = std::move(received.front());
        received.pop_front();
        delegate->onMessage(this, message);
    }
    if (!self || state == State::Closed) return;

    const bool isLate = state != State::Open && Clock::steady() >= deadline;
    if (connection != Connection::Closed && !isLate) return;
    if (state == State::Connecting) {
        state = State::Closing;
        delegate->onError(this, isLate ? Error::TimeOut : Error::ConnectionFailure);
    }
    if (self && state != State::Closed) end();
}

// ---- Sending and closing

void WebSocket::send(const std::string& message) {
    if (state != State::Open) return;
    outgoing.push_back(std::string(LWS_PRE, '\0') + message);  // room for the library's frame header
    // The connection may be closed already while its last messages are still being delivered.
    if (connection != Connection::Active) return;
    lws_callback_on_writable(handle);
    processTraffic();  // sends now, not in the next step
}

// False ends the connection.
bool WebSocket::sendNext() {
    hasProgressed = true;  // even without data: newer libraries send the close frame a round later
    if (outgoing.empty()) {
        if (state == State::Closing) lws_close_reason(handle, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return state != State::Closing;
    }
    std::string message = std::move(outgoing.front());
    outgoing.pop_front();
    lws_callback_on_writable(handle);
    auto* const text = reinterpret_cast<unsigned char*>(message.data()) + LWS_PRE;
    return lws_write(handle, text, message.size() - LWS_PRE, LWS_WRITE_TEXT) >= 0;
}

void WebSocket::closeInBackground() {
    if (state == State::Open) {
        deadline = Clock::steady() + closeTimeout;
        if (connection == Connection::Active) lws_callback_on_writable(handle);
    } else if (state == State::Connecting) {
        deadline = 0;
    } else {
        return;
    }
    state = State::Closing;
}

void WebSocket::close() {
    if (state == State::Closed) return;
    closeInBackground();
    processTraffic();  // sends queued messages, as far as that doesn't block
    end();
}

void WebSocket::end() {
    state = State::Closed;
    if (context) lws_context_destroy(std::exchange(context, nullptr));
    delegate->onClose(this);
}

WebSocket::~WebSocket() {
    if (context) lws_context_destroy(context);
}
