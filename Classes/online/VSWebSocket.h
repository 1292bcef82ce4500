#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/WebSocket.h"

// The line to the match server, apart from the one to the game server. What is sent while it is down is lost; whoever
// plays a match asks for what he has missed.
class VSWebSocket : private WebSocket::Delegate {
public:
    using Handler = std::function<void(const std::string& message)>;

    explicit VSWebSocket(std::string url) : url(std::move(url)) {}
    ~VSWebSocket() override;

    void Connection();
    bool isOpen() const { return socket && socket->getReadyState() == WebSocket::State::Open; }
    // Unless it is for good, it is tried again every five seconds.
    void closeConnection(bool forGood);
    void SendToServer(const std::string& message);

    // Several may hear of a command, in the order in which they came.
    void AddReceiveCallBack(int command, Handler handler) { handlers[command].push_back(std::move(handler)); }
    std::function<void()> onOpened;
    std::function<void()> onTraffic;  // whatever came

protected:
    void DisPath(int command, const std::string& message);

    std::map<int, std::vector<Handler>> handlers;

private:
    void tryConnect();
    void onOpen(WebSocket*) override;
    void onMessage(WebSocket*, const std::string& message) override;
    void onClose(WebSocket*) override;
    void onError(WebSocket*, WebSocket::Error) override {}  // the socket closes then

    const std::string url;
    RefPtr<WebSocket> socket;
    bool isOver = false;
};
