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

// The open doors of the server, for web pages and for websockets. Whoever comes through the latter is a guest; guests
// are known by numbers, which aren't used again.
//
// Nobody takes room or time from the others: a guest who has used up his share of time waits before he is heard again,
// one who doesn't listen leaves, and when the house is full the stranger who has been silent longest makes room.
class Doors {
public:
    struct Page {
        int status = 200;
        std::string type, body;
    };
    struct Request {
        std::string path, service, question;  // the parameters "s" and "encodeData"
        std::string body;                     // cut to 16 KB
    };
    class PageOwner {
    public:
        virtual ~PageOwner() = default;
        virtual Page onRequest(const Request& request) = 0;
    };
    class Host {
    public:
        virtual ~Host() = default;
        virtual void onMessage(int guest, const std::string& message) = 0;
        virtual void onLeave(int guest) = 0;
    };

    explicit Doors(size_t mostCallers);
    ~Doors();
    // Answers the port, where 0 takes any that is free; 0 when somebody else listens there.
    int open(const std::string& address, int port, PageOwner& owner);
    int open(const std::string& address, int port, Host& host);

    // All that has come by now.
    void poll();
    // Sleeps until something comes, but no longer than this.
    void wait(double seconds);

    void send(int guest, const std::string& message);
    // When everything is said.
    void hangUp(int guest);
    // He is no stranger any more.
    void welcome(int guest);
    // Something he did costs more than it takes: seconds of his time.
    void charge(int guest, double seconds);
    std::string addressOf(int guest) const;
    std::string pathOf(int guest) const { return guests.at(guest).path; }  // that he asked for
    int guestCount() const { return int(guests.size()); }

private:
    struct Notes;
    struct Guest {
        lws* wire;
        Host* host;
        std::string path, incoming;
        std::deque<std::string> outgoing;
        size_t bytes = 0, bytesOnTheirWay = 0;  // all that wait here, and those the library has taken
        bool isLeaving = false;
        double time, countedAt;  // what is left of his share
    };
    struct Visit {
        Request request;
        Page page;
    };
    // Any connection, from its first byte on.
    struct Caller {
        uint64_t lastWord = 0;
        bool isStranger = true;
    };

    int openDoor(const std::string& address, int port, const lws_protocols* protocols, void* owner);
    void enter(int guest, lws* wire);
    void leave(int guest);
    void makeRoom();
    bool receive(int guest, const char* data, size_t length);
    bool writeNext(int guest);
    void hold(Guest& guest, int64_t bytes);
    void drop(Guest& guest);
    void hangUp(Guest& guest);
    void pay(Guest& guest, double seconds);
    bool hearNext();
    bool answer(lws* wire);

    const size_t mostCallers;
    std::deque<std::string> addresses;  // of all doors: the library only points to them
    lws_context* context = nullptr;
    int lastGuest = 0;
    uint64_t words = 0;
    std::map<int, Guest> guests;
    std::map<lws*, Visit> visits;
    std::map<lws*, Caller> callers;
    std::deque<int> unheard;  // guests who wait for their turn
    size_t bytesHeld = 0;
    bool hasMoved = false;
    struct ev_loop* const loop;
};

}  // namespace server
