#pragma once

#include <deque>
#include <map>
#include <string>

struct lws;
struct lws_context;

namespace server {

// The open doors of the server: one for HTTP, one for websockets. Guests are known by numbers, which aren't used again.
class Doors {
public:
    struct Page {
        int status = 200;
        std::string type, body;
    };
    class Owner {
    public:
        virtual ~Owner() = default;
        virtual void onMessage(int guest, const std::string& message) = 0;
        virtual void onLeave(int guest) = 0;
        // The body of a request is cut to 64 KB.
        virtual Page onRequest(const std::string& path, const std::string& service, const std::string& body) = 0;
    };

    explicit Doors(Owner& owner) : owner(owner) {}
    ~Doors();
    // Port 0 takes any that is free. False when somebody else listens there.
    bool open(const std::string& address, int httpPort, int gamePort);
    int getHttpPort() const { return httpPort; }
    int getGamePort() const { return gamePort; }

    // All that has come by now.
    void poll();
    // Sleeps until something comes, but no longer than this.
    void wait(double seconds);

    void send(int guest, const std::string& message);
    // When everything is said.
    void hangUp(int guest);
    int guestCount() const { return int(guests.size()); }

private:
    struct Notes;
    struct Guest {
        lws* wire;
        std::string incoming;
        std::deque<std::string> outgoing;
        size_t bytesWaiting = 0;
        bool isLeaving = false;
    };
    struct Visit {
        std::string path, service, body;
        Page page;
    };
    int openDoor(const std::string& address, int port, const void* protocols);
    bool receive(int guest, const char* data, size_t length);
    bool writeNext(int guest);
    bool answer(lws* wire);

    Owner& owner;
    lws_context* context = nullptr;
    int httpPort = 0, gamePort = 0, lastGuest = 0;
    std::map<int, Guest> guests;
    std::map<lws*, Visit> visits;
    bool hasMoved = false;
};

}  // namespace server
