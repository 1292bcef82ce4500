#pragma once

#include <functional>
#include <string>
#include <vector>

#include "server/GameServer.h"

// A WebSocket client for tests. Polls the server while it waits.
class WebSocketClient {
public:
    // `origin` is the HTTP header that a web page would send.
    WebSocketClient(GameServer& server, const std::string& url, const std::string& origin = "");
    ~WebSocketClient() { disconnect(); }
    WebSocketClient(const WebSocketClient&) = delete;
    WebSocketClient& operator=(const WebSocketClient&) = delete;

    void send(const std::string& text);
    // The messages since the last call. If there are none, polls up to this many times.
    std::vector<std::string> takeMessages(int attempts = 20);
    bool isConnected();
    void disconnect();

    bool isPaused = false;             // stops reading from the socket
    std::function<void()> pollServer;  // called while waiting; empty if the server is polled elsewhere, or not at all

protected:
    bool isOpen = false;

private:
    void receive();
    void parseFrames();

    int socket;
    std::string bytes;
    std::vector<std::string> messages;
};
