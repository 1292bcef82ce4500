/*
 * Runs two listening sockets on one libwebsockets context, one for web pages and one for websocket
 * messages, and hands what arrives to the owner. open() has to succeed before poll() or wait(),
 * since the library's callbacks, and through them the owner's handlers, run inside those two. A
 * websocket is known by its number in guests, while a page connection keeps its request and reply
 * in visits. Messages and page bodies aren't written at once: send() and answer() store them and
 * ask for a writable callback, which does the writing. The traffic sets hasMoved, by which poll()
 * decides whether another round is worthwhile.
 */
#include "server/Doors.h"

#include <libwebsockets.h>

#include <utility>

#include "kit/Log.h"

namespace server {

namespace {

// In bytes: 1 MB for one message, 64 KB for the body of a page request, 4 MB of unsent messages
// for one guest.
constexpr size_t longestMessage = 1 << 20, longestBody = 1 << 16, mostWaiting = 4 << 20;
constexpr int bytesAtOnce = 1 << 16;
constexpr int mostRounds = 64;  // in one poll, so that no flood of messages stops a test
constexpr int secondsToLeave = 5;

}  // namespace

// What the library calls.
struct Doors::Notes {
    // The context's user pointer is the Doors object itself, set in open().
    static Doors& doorsOf(lws* wire) { return *static_cast<Doors*>(lws_context_user(lws_get_context(wire))); }

    static int onSocket(lws* wire, lws_callback_reasons reason, void* user, void* data, size_t length) {
        Doors& doors = doorsOf(wire);
        // The library keeps this int for each websocket. It holds the guest's number from
        // LWS_CALLBACK_ESTABLISHED on, so no earlier case may read it.
        int* const guest = static_cast<int*>(user);
        switch (reason) {
            // Web pages name where they come from, and any page could play otherwise. The game names nothing.
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return lws_hdr_total_length(wire, WSI_TOKEN_ORIGIN) ? -1 : 0;
            case LWS_CALLBACK_ESTABLISHED:
                *guest = ++doors.lastGuest;
                // Numbers start at 1, so 0 is never a guest.
                doors.guests[*guest] = {wire};
                break;
            case LWS_CALLBACK_CLOSED:
                // Erased first, so that a send() or hangUp() to this guest from within onLeave()
                // finds nobody and does nothing.
                doors.guests.erase(*guest);
                doors.owner.onLeave(*guest);
                break;
            case LWS_CALLBACK_RECEIVE: return doors.receive(*guest, static_cast<const char*>(data), length) ? 0 : -1;
            case LWS_CALLBACK_SERVER_WRITEABLE: return doors.writeNext(*guest) ? 0 : -1;
            case LWS_CALLBACK_HTTP: return -1;  // pages are next door
            default: break;
        }
        return 0;
    }

    static int onPage(lws* wire, lws_callback_reasons reason, void*, void* data, size_t length) {
        Doors& doors = doorsOf(wire);
        switch (reason) {
            // No websockets on the door for pages.
            case LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION: return -1;
            case LWS_CALLBACK_HTTP: {
                char buffer[64];
                const char* const service = lws_get_urlarg_by_name(wire, "s=", buffer, sizeof buffer);
                // A connection can carry several requests in turn. The assignment replaces the
                // whole visit, so nothing of an earlier body or page remains.
                doors.visits[wire] = {std::string(static_cast<const char*>(data), length), service ? service : ""};
                // A request with a body is answered when the body is complete; one without gets no
                // such callback and must be answered here.
                const bool hasBody = lws_hdr_total_length(wire, WSI_TOKEN_HTTP_CONTENT_LENGTH) > 0;
                return hasBody || doors.answer(wire) ? 0 : -1;
            }
            case LWS_CALLBACK_HTTP_BODY: {
                std::string& body = doors.visits[wire].body;
                // What exceeds the limit is cut off without an error. With 65,000 bytes held, a
                // piece of 1,000 adds only 536. The body never outgrows the limit, so the
                // subtraction can't wrap around.
                body.append(static_cast<const char*>(data), std::min(length, longestBody - body.size()));
                break;
            }
            case LWS_CALLBACK_HTTP_BODY_COMPLETION: return doors.answer(wire) ? 0 : -1;
            case LWS_CALLBACK_HTTP_WRITEABLE: {
                std::string body = std::move(doors.visits[wire].page.body);
                auto* const bytes = reinterpret_cast<unsigned char*>(body.data());
                if (lws_write(wire, bytes, body.size(), LWS_WRITE_HTTP_FINAL) < 0) return -1;
                // Zero keeps the connection open for its next request; the library returns nonzero
                // when it must close.
                return lws_http_transaction_completed(wire) ? -1 : 0;
            }
            case LWS_CALLBACK_CLOSED_HTTP: doors.visits.erase(wire); break;
            default: break;
        }
        return 0;
    }
};

Doors::~Doors() {
    // Destroying the context closes the open connections, which still calls onLeave(). The owner
    // must therefore outlive this object.
    if (context) lws_context_destroy(context);
}

bool Doors::open(const std::string& address, int wantedHttpPort, int wantedGamePort) {
    // Static, because the library keeps pointers to these tables as long as the context lives.
    static const lws_protocols pages[] = {{"", Notes::onPage, 0, bytesAtOnce}, {}};
    static const lws_protocols sockets[] = {{"", Notes::onSocket, sizeof(int), bytesAtOnce}, {}};
    lws_set_log_level(0, nullptr);
    lws_context_creation_info info{};
    info.user = this;
    // No default host is made with the context, so each door can have its own port and protocols.
    info.options = LWS_SERVER_OPTION_EXPLICIT_VHOSTS;
    info.pt_serv_buf_size = bytesAtOnce;
    info.fd_limit_per_thread = 512;
    context = lws_create_context(&info);
    if (!context) return false;
    httpPort = openDoor(address, wantedHttpPort, pages);
    // Without a port for pages the second door isn't tried. The port 0 then counts as failure.
    gamePort = httpPort ? openDoor(address, wantedGamePort, sockets) : 0;
    return gamePort;
}

int Doors::openDoor(const std::string& address, int port, const void* protocols) {
    // All zero means no pings and no hanging up on quiet connections, which the library's default
    // policy would do. Static, since the library keeps the pointer.
    static const lws_retry_bo_t silenceIsFine{};
    lws_context_creation_info info{};
    info.iface = address.c_str();
    info.port = port;
    info.protocols = static_cast<const lws_protocols*>(protocols);
    // With IPv6 the library would listen on every address of the machine, whatever was asked for.
    info.options = LWS_SERVER_OPTION_FAIL_UPON_UNABLE_TO_BIND | LWS_SERVER_OPTION_DISABLE_IPV6;
    info.retry_and_idle_policy = &silenceIsFine;
    lws_vhost* const host = lws_create_vhost(context, &info);
    // A wanted port of 0 lets the system choose a free one, so the real port is asked for here. A
    // port that is taken gives no host, because of the flag above, and the result is 0.
    return host ? lws_get_vhost_listen_port(host) : 0;
}

void Doors::poll() {
    for (int round = 0; round < mostRounds; ++round) {
        hasMoved = false;
        lws_service(context, -1);  // 0 would wait
        if (!hasMoved) return;
    }
}

void Doors::wait(double seconds) {
    // Static, because traffic can end the wait early while the alarm is still in the library's
    // list. The next call then moves the same alarm. Its function is empty: waking lws_service()
    // is all it is for.
    static lws_sorted_usec_list_t alarm;
    lws_sul_schedule(
        context, 0, &alarm, [](lws_sorted_usec_list_t*) {}, lws_usec_t(seconds * 1e6));
    lws_service(context, 0);
}

// ---- Websockets

bool Doors::receive(int number, const char* data, size_t length) {
    hasMoved = true;
    Guest& guest = guests.at(number);
    // Checked before the append, so the buffer never exceeds the limit, however many fragments a
    // message is split into.
    if (guest.incoming.size() + length > longestMessage) {
        Log::warning("guest %d sends a message of more than 1 MB", number);
        lws_close_reason(guest.wire, LWS_CLOSE_STATUS_MESSAGE_TOO_LARGE, nullptr, 0);
        return false;
    }
    guest.incoming.append(data, length);
    // A message may come in several frames, and a frame in several pieces. Only the last piece of
    // the last frame completes it.
    const bool isWhole = lws_is_final_fragment(guest.wire) && lws_remaining_packet_payload(guest.wire) == 0;
    // The buffer is emptied before the owner sees the message, so the next one starts afresh.
    if (isWhole && !guest.isLeaving) owner.onMessage(number, std::exchange(guest.incoming, {}));
    return true;
}

void Doors::send(int number, const std::string& message) {
    const auto guest = guests.find(number);
    if (guest == guests.end()) return;
    if (guest->second.isLeaving) return;
    guest->second.bytesWaiting += message.size();
    if (guest->second.bytesWaiting > mostWaiting) {  // he doesn't listen
        // Without the queue, writeNext() can close at the next chance instead of first sending 4
        // MB.
        guest->second.outgoing.clear();
        return hangUp(number);
    }
    guest->second.outgoing.push_back(std::string(LWS_PRE, '\0') + message);  // the library writes its own head in front
    lws_callback_on_writable(guest->second.wire);
}

void Doors::hangUp(int number) {
    const auto guest = guests.find(number);
    if (guest == guests.end()) return;
    // From now on send() ignores the guest and his messages aren't passed on. writeNext() sends
    // what is queued and then closes; the timeout ends the connection if he doesn't read it.
    guest->second.isLeaving = true;
    lws_callback_on_writable(guest->second.wire);
    lws_set_timeout(guest->second.wire, PENDING_TIMEOUT_CLOSE_SEND, secondsToLeave);
}

// False ends the connection.
bool Doors::writeNext(int number) {
    Guest& guest = guests.at(number);
    if (guest.outgoing.empty()) {
        if (guest.isLeaving) lws_close_reason(guest.wire, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return !guest.isLeaving;
    }
    hasMoved = true;
    std::string message = std::move(guest.outgoing.front());
    guest.outgoing.pop_front();
    // send() counted the message without the room in front.
    guest.bytesWaiting -= message.size() - LWS_PRE;
    // One message for each callback, as the library demands, so another is requested for the rest.
    // A leaving guest needs one more even with an empty queue, to be closed.
    if (!guest.outgoing.empty() || guest.isLeaving) lws_callback_on_writable(guest.wire);
    auto* const text = reinterpret_cast<unsigned char*>(message.data()) + LWS_PRE;
    return lws_write(guest.wire, text, message.size() - LWS_PRE, LWS_WRITE_TEXT) >= 0;
}

// ---- Pages

// Sends the head; the body follows when there is room.
bool Doors::answer(lws* wire) {
    hasMoved = true;
    Visit& visit = visits[wire];
    visit.page = owner.onRequest(visit.path, visit.service, visit.body);
    // The library needs LWS_PRE writable bytes before the data. Headers that don't fit into the
    // other 1024 end the connection.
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
