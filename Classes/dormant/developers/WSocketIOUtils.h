#pragma once

#include "dormant/developers/SocketIoClient.h"
#include "engine/loop/Layer.h"

// Tests a connection to a socket.io server, and adds its events to the in-game log (LogLayer.h). If the node is
// in a scene, the connection ends when it leaves it.
class WSocketIOUtils : public Layer, private SocketIoClient::Delegate {
public:
    static WSocketIOUtils* getInstance();
    static void releaseInstance();

    // "host:port"
    void testXXX(const std::string& hostAndPort);
    void disconnetSocketIoAndCleanUp();
    void onExit() override;

private:
    void onConnect(SocketIoClient* connected) override;
    void onMessage(SocketIoClient* from, const std::string& json) override;
    void onClose(SocketIoClient* closed) override { closeSocket(closed); }
    void onError(SocketIoClient* failed, const std::string& reason) override;
    void closeSocket(SocketIoClient* closed);

    void call201EventCallback(const std::string& json);
    void xxxEventCallback(const std::string& json);
    void yyyEventCallback(const std::string& json);

    RefPtr<SocketIoClient> client;
};
