#pragma once

#include <functional>
#include <string>
#include <vector>

#include "server/GameServer.h"

// A websocket to the server, held by a test. The server moves while this one waits.
class Line {
public:
    // A web page also tells its origin.
    Line(GameServer& server, const std::string& url, const std::string& origin = "");
    ~Line() { hangUp(); }
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;

    void send(const std::string& text);
    // What has come since the last time. Looks that often, a moment apart, when nothing has.
    std::vector<std::string> take(int looks = 20);
    bool isConnected();
    void hangUp();

    bool isDeaf = false;               // leaves in the network what the server says
    std::function<void()> moveServer;  // empty when it moves by itself

protected:
    bool isOpen = false;

private:
    void receive();
    void takeFrames();

    int socket;
    std::string bytes;
    std::vector<std::string> texts;
};
