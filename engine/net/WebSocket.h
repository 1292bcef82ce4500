#pragma once

#include <deque>
#include <string>

#include "engine/base/Ref.h"

struct lws;
struct lws_context;

// A WebSocket client for text messages. It connects on creation and ends with exactly one onClose(), unless its owner
// releases it before: then it closes without a callback.
class WebSocket : public Ref {
public:
    enum class State { Connecting, Open, Closing, Closed };
    enum class Error { TimeOut, ConnectionFailure, Unknown };

    // Callbacks, from the step after creation on. Each of them may close or release the socket.
    class Delegate {
    public:
        virtual ~Delegate() = default;
        virtual void onOpen(WebSocket* socket) = 0;
        virtual void onMessage(WebSocket* socket, const std::string& message) = 0;
        virtual void onClose(WebSocket* socket) = 0;
        // Could not connect; onClose follows.
        virtual void onError(WebSocket* socket, Error error) = 0;
    };

    // "ws://host:port" or "wss://…"; an invalid URL fails like an unreachable server.
    static RefPtr<WebSocket> create(Delegate& delegate, const std::string& url) {
        return make<WebSocket>(delegate, url);
    }
    ~WebSocket() override;

    State getReadyState() const { return state; }
    // Drops the message when the socket isn't open.
    void send(const std::string& message);
    // Closes at once: onClose() has been called when this returns.
    void close();
    // Closes with a handshake; onClose() follows within two seconds.
    void closeInBackground();

private:
    template <class T, class... Args> friend RefPtr<T> make(Args&&...);
    struct Callbacks;
    // The network connection: resolving the host, ready to try its next address, connecting or connected, closed.
    enum class Connection { Resolving, Idle, Active, Closed };

    bool init(Delegate& delegate, const std::string& url);
    bool readUrl(std::string url);
    void resolveHost();
    void connect();

    void pollNextStep();
    void poll();
    void processTraffic();
    void notifyDelegate();
    bool sendNext();
    void end();

    Delegate* delegate = nullptr;
    State state = State::Connecting;
    double deadline = 0;  // to connect; later, to close

    std::string host, path;
    int port = 0;
    bool isSecure = false;
    std::deque<std::string> addresses;  // still to be tried

    lws_context* context = nullptr;
    lws* handle = nullptr;
    Connection connection = Connection::Resolving;
    bool wasOpened = false, hasProgressed = false;
    std::string incoming;  // fragments of an incomplete message
    std::deque<std::string> received, outgoing;
};
