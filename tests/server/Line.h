#pragma once

#include <functional>
#include <string>
#include <vector>

#include "server/GameServer.h"

// A WebSocket client for tests. Polls the server while it waits.
class Line {
public:
    // `origin` is the HTTP header that a web page would send.
    Line(GameServer& server, const std::string& url, const std::string& origin = "");
    ~Line() { hangUp(); }
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;

    void send(const std::string& text);
    // The messages since the last call. If there are none, polls up to `looks` times.
    std::vector<std::string> take(int looks = 20);
    bool isConnected();
    void hangUp();

    bool isDeaf = false;               // stops reading from the socket
    std::function<void()> moveServer;  // polls the server; empty if that runs by itself

protected:
    bool isOpen = false;

private:
    void receive();
    void takeFrames();

    int socket;
    std::string bytes;
    std::vector<std::string> texts;
};
