#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

struct lws;
struct lws_context;

// A websocket server on this machine that does what the test says, and moves only when it is polled.
class WebSocketPeer {
public:
    WebSocketPeer();
    ~WebSocketPeer();
    std::string url() const { return "ws://127.0.0.1:" + std::to_string(port); }
    void poll();

    void send(const std::string& message, size_t fragment = 1 << 20);
    void ping();
    void hangUp();
    bool isAlone() const { return !guest; }

    std::vector<std::string> received;
    int pongs = 0, goodbyes = 0;

private:
    struct Notes;
    struct Frame {
        std::string bytes;
        int kind;
    };
    bool write();

    lws_context* context;
    lws* guest = nullptr;
    int port;
    bool isLeaving = false;
    std::string incoming;
    std::deque<Frame> outgoing;
};

// What an HTTP server sends when it has what was asked for.
std::string httpAnswer(const std::string& body);

// An HTTP server that gives each path the bytes that the test wrote for it. Other paths never get an answer.
class HttpPeer {
public:
    HttpPeer();
    ~HttpPeer();
    int getPort() const { return port; }
    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    void poll();

    std::map<std::string, std::string> answers;
    std::vector<std::string> requests;  // whole, in the order in which they came

private:
    bool answer(int guest, const std::string& request);

    int listener, port;
    std::map<int, std::string> guests;  // and what they have said
};
