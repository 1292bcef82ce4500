#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/net/WebSocket.h"

// Client for socket.io servers, over WebSocket only. Connects when it is created.
class SocketIoClient : public Ref, private WebSocket::Delegate {
public:
    // Every callback may release the client.
    class Delegate {
    public:
        virtual ~Delegate() = default;
        virtual void onConnect(SocketIoClient* client) = 0;
        // An event with the default name, "message".
        virtual void onMessage(SocketIoClient* client, const std::string& json) = 0;
        // Always the last callback.
        virtual void onClose(SocketIoClient* client) = 0;
        // The connection failed or was refused; onClose follows.
        virtual void onError(SocketIoClient* client, const std::string& reason) = 0;
    };

    // "ws://host:port"
    static RefPtr<SocketIoClient> connect(Delegate& delegate, const std::string& url) {
        return make<SocketIoClient>(delegate, url);
    }
    using OnEvent = std::function<void(const std::string& json)>;
    void on(const std::string& event, OnEvent handler) { handlers[event] = std::move(handler); }
    // The connection is closed, and onClose called, when this returns.
    void disconnect();

    std::string tag;

private:
    template <class T, class... Args> friend RefPtr<T> make(Args&&...);
    using Ref::init;
    bool init(Delegate& delegate, const std::string& url);

    void onOpen(WebSocket*) override {}
    void onMessage(WebSocket*, const std::string& packet) override;
    void onClose(WebSocket*) override { delegate->onClose(this); }
    void onError(WebSocket*, WebSocket::Error) override { delegate->onError(this, "no connection"); }
    void dispatchEvent(const std::string& json);

    Delegate* delegate = nullptr;
    RefPtr<WebSocket> socket;
    std::map<std::string, OnEvent> handlers;
};
