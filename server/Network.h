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

// HTTP and websocket connections. A client is a websocket connection, known by a number that is never reused.
// Limits keep one client from blocking the others: a client that has used up its share of the server's time is paused,
// and one that doesn't read its messages is disconnected. When there are too many connections, the one that has been
// idle longest is closed, first among those that aren't signed in.
class Network {
public:
    struct HttpResponse {
        int status = 200;
        std::string type, body;
    };
    struct HttpRequest {
        std::string path;
        std::string service, query;  // the URL's parameters "s" and "encodeData"
        std::string body;            // cut to 16 KB
    };
    class HttpHandler {
    public:
        virtual ~HttpHandler() = default;
        virtual HttpResponse onRequest(const HttpRequest& request) = 0;
    };
    class SocketHandler {
    public:
        virtual ~SocketHandler() = default;
        virtual void onMessage(int client, const std::string& message) = 0;
        virtual void onDisconnect(int client) = 0;
    };

    explicit Network(size_t maxConnections);
    ~Network();
    // Listens on a port; 0 picks a free one. Returns the port, or 0 on failure.
    int open(const std::string& address, int port, HttpHandler& handler);
    int open(const std::string& address, int port, SocketHandler& handler);

    // Handles traffic without waiting for it, and returns after a short time even if there is more.
    void poll();
    // Waits for traffic, for at most this time, and handles it.
    void wait(double seconds);

    void send(int client, const std::string& message);
    // Closes the connection once all messages are sent, but after five seconds at the latest.
    void disconnect(int client);
    void markSignedIn(int client);
    // Subtracts extra seconds from the client's share of the server's time.
    void charge(int client, double seconds);
    std::string addressOf(int client) const;
    std::string pathOf(int client) const { return clients.at(client).path; }  // of the websocket's URL
    int clientCount() const { return int(clients.size()); }

private:
    struct Callbacks;
    struct Client {
        lws* socket;
        SocketHandler* handler;
        std::string path, incoming;
        std::deque<std::string> outgoing;
        size_t bytes = 0, bytesInFlight = 0;  // buffered for this client; of these, passed to the library
        bool isClosing = false;
        double timeLeft, timeUpdated;  // seconds left of its share, and when that was updated
    };
    struct HttpExchange {
        HttpRequest request;
        HttpResponse response;
    };
    // Any TCP connection, even before its first request.
    struct Connection {
        uint64_t lastActive = 0;
        bool isAnonymous = true;
    };

    int listen(const std::string& address, int port, const lws_protocols* protocols, void* owner);
    void addClient(int client, lws* socket);
    void removeClient(int client);
    void limitConnections();
    bool receive(int client, const char* data, size_t length);
    bool writeNext(int client);
    void trackBytes(Client& client, int64_t bytes);
    void dropSlowReader(Client& client);
    void disconnect(Client& client);
    void spendTime(Client& client, double seconds);
    bool resumeNextClient();
    bool respond(lws* socket);

    const size_t maxConnections;
    std::deque<std::string> addresses;  // to listen on; the library only keeps pointers to them
    lws_context* context = nullptr;
    int lastClient = 0;
    uint64_t activityCount = 0;
    std::map<int, Client> clients;
    std::map<lws*, HttpExchange> exchanges;
    std::map<lws*, Connection> connections;
    std::deque<int> paused;  // clients, in the order of their turns
    size_t totalBytes = 0;
    bool hadTraffic = false;
    struct ev_loop* const loop;
};

}  // namespace server
