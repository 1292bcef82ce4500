#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>

struct ev_loop;
struct lws;
struct lws_context;
struct lws_protocols;

namespace server {

// The server's network connections: HTTP requests and websockets. A guest is a websocket connection; its number isn't
// used again.
// Limits keep one client from blocking the others: a guest that has used up its share of the server's time is paused,
// and one that doesn't read its messages is disconnected. When there are too many connections, the one that has been
// silent longest is closed, first among those that aren't signed in.
class Network {
public:
    struct Page {
        int status = 200;
        std::string type, body;
    };
    struct Request {
        std::string path, service, query;  // the parameters "s" and "encodeData"
        std::string body;                  // cut to 16 KB
    };
    class PageOwner {
    public:
        virtual ~PageOwner() = default;
        virtual Page onRequest(const Request& request) = 0;
    };
    class SocketHandler {
    public:
        virtual ~SocketHandler() = default;
        virtual void onMessage(int guest, const std::string& message) = 0;
        virtual void onLeave(int guest) = 0;
    };

    explicit Network(size_t maxConnections);
    ~Network();
    // Listens on a port; 0 picks a free one. Returns the port, or 0 on failure.
    int open(const std::string& address, int port, PageOwner& owner);
    int open(const std::string& address, int port, SocketHandler& handler);

    // Handles all that has arrived, without waiting.
    void poll();
    // Sleeps until something comes, but no longer than this.
    void wait(double seconds);

    void send(int guest, const std::string& message);
    // Closes the connection once all messages are sent.
    void hangUp(int guest);
    // Marks the guest as signed in.
    void markSignedIn(int guest);
    // Takes extra seconds from the guest's share of the server's time.
    void charge(int guest, double seconds);
    std::string addressOf(int guest) const;
    std::string pathOf(int guest) const { return guests.at(guest).path; }  // of the websocket's URL
    int guestCount() const { return int(guests.size()); }

private:
    struct Callbacks;
    struct Guest {
        lws* wire;
        SocketHandler* handler;
        std::string path, incoming;
        std::deque<std::string> outgoing;
        size_t bytes = 0, bytesInFlight = 0;  // held for this guest; of these, given to the library
        bool isLeaving = false;
        double time, countedAt;  // seconds left of its share, and when that was computed
    };
    struct Visit {
        Request request;
        Page page;
    };
    // Any connection, even before its first request.
    struct Connection {
        uint64_t lastActive = 0;
        bool isAnonymous = true;
    };

    int listen(const std::string& address, int port, const lws_protocols* protocols, void* owner);
    void enter(int guest, lws* wire);
    void leave(int guest);
    void limitConnections();
    bool receive(int guest, const char* data, size_t length);
    bool writeNext(int guest);
    void hold(Guest& guest, int64_t bytes);
    void drop(Guest& guest);
    void hangUp(Guest& guest);
    void pay(Guest& guest, double seconds);
    bool resumeNext();
    bool answer(lws* wire);

    const size_t maxConnections;
    std::deque<std::string> addresses;  // that it listens on: the library only points to them
    lws_context* context = nullptr;
    int lastGuest = 0;
    uint64_t activityCount = 0;
    std::map<int, Guest> guests;
    std::map<lws*, Visit> visits;
    std::map<lws*, Connection> connections;
    std::deque<int> paused;  // guests, in the order of their turns
    size_t bytesHeld = 0;
    bool hasMoved = false;
    struct ev_loop* const loop;
};

}  // namespace server
