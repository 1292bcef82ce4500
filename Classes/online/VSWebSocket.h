#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/net/WebSocket.h"

// The connection to the match server, which reconnects by itself. Messages sent while it is down are lost; a running
// match requests the frames that it has missed.
class VSWebSocket : private WebSocket::Delegate {
public:
    using Handler = std::function<void(const std::string& message)>;

    explicit VSWebSocket(std::string url) : url(std::move(url)) {}
    ~VSWebSocket() override;

    void Connection();
    bool isOpen() const { return socket && socket->getReadyState() == WebSocket::State::Open; }
    // Afterwards tries to reconnect every five seconds, unless `forGood`.
    void closeConnection(bool forGood);
    void SendToServer(const std::string& message);

    // A command can have several handlers, called in the order in which they were added.
    void AddReceiveCallBack(int command, Handler handler) { handlers[command].push_back(std::move(handler)); }
    std::function<void()> onOpened;
    std::function<void()> onTraffic;  // called after every message

protected:
    void DisPath(int command, const std::string& message);

    std::map<int, std::vector<Handler>> handlers;

private:
    void tryConnect();
    void onOpen(WebSocket*) override;
    void onMessage(WebSocket*, const std::string& message) override;
    void onClose(WebSocket*) override;
    void onError(WebSocket*, WebSocket::Error) override {}  // onClose() follows

    const std::string url;
    RefPtr<WebSocket> socket;
    bool isClosedForGood = false;
};
