#pragma once

#include <deque>
#include <string>

#include "engine/base/Ref.h"

struct lws;
struct lws_context;

// A connection for text messages, which begins to connect as soon as it is made. Every one ends with exactly one
// onClose, unless its owner lets go of it before: then it is closed, and nobody hears of it again.
class WebSocket : public Ref {
public:
    enum class State { Connecting, Open, Closing, Closed };
    enum class Error { TimeOut, ConnectionFailure, Unknown };

    // Told in the steps after the one that made the socket. May let go of it, or close it, in any of these.
    class Delegate {
    public:
        virtual ~Delegate() = default;
        virtual void onOpen(WebSocket* socket) = 0;
        virtual void onMessage(WebSocket* socket, const std::string& message) = 0;
        virtual void onClose(WebSocket* socket) = 0;
        // Could not connect; onClose follows.
        virtual void onError(WebSocket* socket, Error error) = 0;
    };

    // "ws://host:port" or "wss://…"; one that can't be read fails like a server that isn't there.
    static RefPtr<WebSocket> create(Delegate& delegate, const std::string& url) {
        return make<WebSocket>(delegate, url);
    }
    ~WebSocket() override;

    State getReadyState() const { return state; }
    // Lost when the socket isn't open.
    void send(const std::string& message);
    // Closed, with onClose called, when this returns.
    void close();
    // Says goodbye to the server first; onClose comes within two seconds.
    void closeInBackground();

private:
    template <class T, class... Args> friend RefPtr<T> make(Args&&...);
    struct Notes;
    // Of the connection below: first the host's addresses are looked up, then tried one after another.
    enum class Line { LookingUp, Free, Busy, Gone };

    bool init(Delegate& delegate, const std::string& url);
    bool readUrl(std::string url);
    void lookUpHost();
    void dial();

    void pollNextStep();
    void poll();
    void serve();
    void tell();
    bool writeNext();
    void end();

    Delegate* delegate = nullptr;
    State state = State::Connecting;
    double deadline = 0;  // to connect; later, to close

    std::string host, path;
    int port = 0;
    bool isSecure = false;
    std::deque<std::string> addresses;  // still to be tried

    lws_context* context = nullptr;
    lws* wire = nullptr;
    Line line = Line::LookingUp;
    bool wasOpened = false, hasMoved = false;
    std::string incoming;  // what is here of a message
    std::deque<std::string> arrived, outgoing;
};
