#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

struct lws;
struct lws_context;

// A scripted WebSocket server on this machine. It runs only inside poll().
class WebSocketPeer {
public:
    WebSocketPeer();
    ~WebSocketPeer();
    std::string url() const { return "ws://127.0.0.1:" + std::to_string(port); }
    void poll();

    void send(const std::string& message, size_t fragment = 1 << 20);
    void ping();
    void disconnect();
    bool isDisconnected() const { return !client; }

    std::vector<std::string> received;
    int pongs = 0, closeFrames = 0;

private:
    struct Callbacks;
    struct Frame {
        std::string bytes;
        int kind;
    };
    bool write();

    lws_context* context;
    lws* client = nullptr;
    int port;
    bool isLeaving = false;
    std::string incoming;
    std::deque<Frame> outgoing;
};

// A complete HTTP response with status 200.
std::string httpAnswer(const std::string& body);

// A local HTTP server that sends the raw bytes in `answers` for each path. Other requests are never answered.
class HttpPeer {
public:
    HttpPeer();
    ~HttpPeer();
    int getPort() const { return port; }
    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    void poll();

    std::map<std::string, std::string> answers;
    std::vector<std::string> requests;  // complete ones, in order of arrival; equal ones only once

private:
    bool answer(int client, const std::string& request);

    int listener, port;
    std::map<int, std::string> clients;  // by socket: the bytes received so far
};
