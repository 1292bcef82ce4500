/*
 * Connects the game's WebSocket and HTTP clients to small servers on the same machine and checks
 * which callbacks arrive, how often and in which order. The client and its peer take turns on one
 * thread: Director::step() moves the game on and poll() the server, so a test decides who gets to
 * act. Owner turns the socket's callbacks into a line of text, and ManualClock lets timeouts pass
 * without waiting.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/loop/Director.h"
#include "engine/net/Http.h"
#include "engine/net/WebSocket.h"
#include "kit/Clock.h"
#include "tests/engine/Peers.h"

namespace {

// Steps the game and its peer in turn until `test` is true. Times out in real time.
template <class Peer, class Test> void stepUntil(Peer& peer, Test test) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!test()) {
        // A failed ASSERT leaves this function but not the test, so the checks after the call
        // still run. The limit is in real time because the game's clock may stand still under a
        // ManualClock.
        ASSERT_LT(std::chrono::steady_clock::now(), limit) << "timed out";
        Director::In().step();
        peer.poll();
        std::this_thread::sleep_for(std::chrono::microseconds(50));
    }
}

// Thirty more rounds give a late or repeated callback the chance to show up in the log.
template <class Peer> void keepStepping(Peer& peer) {
    int steps = 0;
    stepUntil(peer, [&] { return ++steps > 30; });
}

// Owns a socket as the game does, and logs its callbacks.
struct Owner : WebSocket::Delegate {
    explicit Owner(const std::string& url) : socket(WebSocket::create(*this, url)) {}

    void onOpen(WebSocket*) override { record("open"); }
    void onMessage(WebSocket*, const std::string& message) override {
        record("message");
        messages.push_back(message);
        if (message == "who?") socket->send("me");
    }
    void onClose(WebSocket*) override {
        EXPECT_TRUE(!socket || socket->getReadyState() == WebSocket::State::Closed);
        record("close");
    }
    void onError(WebSocket*, WebSocket::Error error) override { record("error" + std::to_string(int(error))); }

    // Events match by their beginning, so "error" covers "error1". Releasing clears the pointer
    // inside the callback. A case must therefore not release and close at the same event, or
    // close() would be called through null.
    void record(const std::string& event) {
        events += (events.empty() ? "" : " ") + event;
        if (event.starts_with(releaseAt)) socket = nullptr;
        if (event.starts_with(closeAt)) socket->close();
    }
    bool endsWith(const std::string& event) const { return events.ends_with(event); }

    std::string events, releaseAt = "never", closeAt = "never";
    std::vector<std::string> messages;
    // Declared last, so that the other members exist before create() gets the owner and are still
    // there when the socket is released.
    RefPtr<WebSocket> socket;
};

// A clock that the test advances.
struct ManualClock {
    ManualClock() {
        Clock::replace([this] { return now; });
    }
    ~ManualClock() { Clock::replace(nullptr); }
    double now = 1000;
};

}  // namespace

TEST(WebSocketTest, FailedConnectionsReportOneError) {
    HttpPeer noWebSocket;  // accepts connections, but only answers this path
    noWebSocket.answers["/refuses"] = "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n";
    const std::string server = "ws://127.0.0.1:";
    const std::string silent = server + std::to_string(noWebSocket.getPort());
    // The server that accepts but stays silent leads to error0, the other failures to error1. A
    // socket released in onError gets no onClose, while one closed there still gets exactly one.
    const struct {
        std::string name, url, releaseAt, closeAt, events;
    } cases[] = {
        {"no server", server + "1", "never", "never", "error1 close"},
        {"no server, by name", "ws://localhost:1", "never", "never", "error1 close"},
        {"server without WebSocket", silent + "/refuses", "never", "never", "error1 close"},
        {"no answer", silent, "never", "never", "error0 close"},
        {"invalid address", "http//what", "never", "never", "error1 close"},
        {"empty address", "", "never", "never", "error1 close"},
        {"released in onError", server + "1", "error", "never", "error1"},
        {"released in onClose", server + "1", "close", "never", "error1 close"},
        {"closed in onError", server + "1", "never", "error", "error1 close"},
        {"closed in onError, released in onClose", server + "1", "close", "error", "error1 close"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        ManualClock clock;
        Owner owner(each.url);
        owner.releaseAt = each.releaseAt;
        owner.closeAt = each.closeAt;
        EXPECT_EQ(owner.events, "");
        if (each.url == silent) {
            keepStepping(noWebSocket);
            // While the clock stands still, the socket keeps waiting. Moving the clock on by 5
            // makes it give up.
            EXPECT_EQ(owner.events, "");
            clock.now += 5;
        }
        stepUntil(noWebSocket, [&] { return owner.events == each.events; });
        keepStepping(noWebSocket);
        EXPECT_EQ(owner.events, each.events);
    }
}

TEST(WebSocketTest, CanBeClosedWhileConnecting) {
    WebSocketPeer peer;
    // Different numbers of steps catch the connection at different stages. The peer isn't polled
    // until both sockets have been told to close, so neither gets to report "open".
    for (const int steps : {0, 1, 2}) {
        Owner blocking(peer.url()), inBackground(peer.url());
        for (int i = 0; i < steps; ++i) Director::In().step();
        blocking.socket->close();
        EXPECT_EQ(blocking.events, "close");
        inBackground.socket->closeInBackground();
        EXPECT_EQ(inBackground.events, "");
        keepStepping(peer);
        EXPECT_EQ(blocking.events, "close");
        EXPECT_EQ(inBackground.events, "close");
    }
}

TEST(WebSocketTest, DeliversLongMessagesInOrder) {
    WebSocketPeer peer;
    Owner owner(peer.url());
    // What is sent before the connection opens is dropped, so the peer ends up with three
    // messages, not four.
    owner.socket->send("too early, lost");
    stepUntil(peer, [&] { return owner.endsWith("open"); });

    // Each piece contains its own offset, so a lost or swapped part would make the texts differ.
    // The result is at least 1 MiB long.
    std::string longText;
    while (longText.size() < 1 << 20) longText += "{\"score\":" + std::to_string(longText.size()) + "}";
    peer.ping();
    peer.send("first");
    peer.send(longText, 10'000);
    peer.send("last");
    owner.socket->send("first");
    owner.socket->send(longText);
    owner.socket->send("last");
    stepUntil(peer, [&] { return owner.messages.size() == 3 && peer.received.size() == 3 && peer.pongs == 1; });
    const std::vector<std::string> all = {"first", longText, "last"};
    // EXPECT_EQ would print the whole text on failure.
    EXPECT_TRUE(owner.messages == all);
    EXPECT_TRUE(peer.received == all);
}

TEST(WebSocketTest, OpenConnectionsCloseOnceUnlessReleased) {
    const struct {
        const char* name;
        void (*end)(Owner&, WebSocketPeer&, ManualClock&);
        const char* events;
        int closeFrames;
    } cases[] = {
        {"by the server", [](Owner&, WebSocketPeer& peer, ManualClock&) { peer.disconnect(); }, "open close", 0},
        {"by the server, right after a message",
         [](Owner&, WebSocketPeer& peer, ManualClock&) {
             // The peer is polled until it has disconnected, with no step of the game in between.
             // The client thus finds the message and the end of the connection together, and must
             // still deliver the message first. Its answer to "who?" then has nobody to go to.
             peer.send("who?");
             peer.disconnect();
             while (!peer.isDisconnected()) peer.poll();
         },
         "open message close", 0},
        {"blocking, after a last message",
         [](Owner& owner, WebSocketPeer& peer, ManualClock&) {
             owner.socket->send("bye");
             // The call reports the close before it returns, yet "bye", sent just before, still
             // has to arrive.
             owner.socket->close();
             EXPECT_EQ(owner.events, "open close");
             stepUntil(peer, [&] { return peer.received.size() == 1; });
         },
         "open close", 1},
        {"in the background",
         [](Owner& owner, WebSocketPeer&, ManualClock&) {
             owner.socket->closeInBackground();
             EXPECT_EQ(owner.events, "open");
         },
         "open close", 1},
        {"in the background, with a server that no longer reads",
         [](Owner& owner, WebSocketPeer&, ManualClock& clock) {
             // The peer isn't polled during these steps, so 20 million bytes can't drain and the
             // close has to wait behind them. Moving the clock on by 2 makes the socket give up,
             // without a close frame reaching the server.
             owner.socket->send(std::string(20'000'000, 'x'));
             owner.socket->closeInBackground();
             for (int i = 0; i < 30; ++i) Director::In().step();
             EXPECT_EQ(owner.events, "open");
             clock.now += 2;
             Director::In().step();
             EXPECT_EQ(owner.events, "open close");
         },
         "open close", 0},
        {"in onMessage, with more messages queued",
         [](Owner& owner, WebSocketPeer& peer, ManualClock&) {
             // After the close, the remaining messages are no longer delivered, so the log shows
             // one.
             owner.closeAt = "message";
             for (const char* text : {"one", "two", "three"}) peer.send(text);
         },
         "open message close", 1},
        {"released in onMessage, with more messages queued",
         [](Owner& owner, WebSocketPeer& peer, ManualClock&) {
             // Releasing the socket skips the closing handshake: the peer gets no close frame and
             // the owner no onClose.
             owner.releaseAt = "message";
             for (const char* text : {"one", "two", "three"}) peer.send(text);
         },
         "open message", 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        ManualClock clock;
        WebSocketPeer peer;
        Owner owner(peer.url());
        stepUntil(peer, [&] { return owner.endsWith("open"); });
        each.end(owner, peer, clock);
        stepUntil(peer, [&] { return owner.events == each.events; });
        keepStepping(peer);
        EXPECT_EQ(owner.events, each.events);
        EXPECT_EQ(peer.closeFrames, each.closeFrames);
    }
}

TEST(HttpTest, EveryRequestCallsBackExactlyOnce) {
    HttpPeer peer;
    peer.answers["/face.png"] = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nface";
    peer.answers["/gone.png"] = "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\noops";
    peer.answers["/half.png"] = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfa";
    // Code 0 stands for a request without a complete response, such as "/half.png", which promises
    // 4 bytes and sends 2. A file address fails in the same way instead of being read from disk. A
    // 404 keeps its code but doesn't count as success.
    const struct {
        std::string url;
        int code;
        bool succeeds;
    } cases[] = {
        {peer.url("/face.png"), 200, true},
        {peer.url("/gone.png"), 404, false},
        {peer.url("/half.png"), 0, false},
        {"http://127.0.0.1:1/", 0, false},
        {"", 0, false},
        {"what is this", 0, false},
        {"file:///etc/hostname", 0, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.url);
        int answers = 0;
        HttpRequest::get(each.url, [&](HttpResponse& response) {
            ++answers;
            EXPECT_EQ(response.code, each.code);
            EXPECT_EQ(response.succeeded(), each.succeeds);
            if (each.succeeds) {
                EXPECT_EQ(std::string(response.body.begin(), response.body.end()), "face");
            }
        })->send();
        EXPECT_EQ(answers, 0) << "called back before send() returned";
        stepUntil(peer, [&] { return answers > 0; });
        keepStepping(peer);
        EXPECT_EQ(answers, 1);
    }
}

TEST(HttpTest, UrgentRequestsBypassTheQueue) {
    HttpPeer peer;
    const std::string answer = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
    std::string answered;
    const auto record = [&](const char* name) { return [&answered, name](HttpResponse&) { answered += name; }; };

    // The peer has no answer for "/1" yet, so this request holds up the queue behind it. The
    // urgent one goes past with send(). The peer therefore sees two requests, in either order.
    HttpRequest::get(peer.url("/1"), record("1"))->sendQueued();
    const auto unwanted = HttpRequest::get(peer.url("/2"), record("2"));
    unwanted->sendQueued();
    const auto third = HttpRequest::get(peer.url("/3"), nullptr);
    // The callback captures `third` by reference and so doesn't keep its own request alive. At the
    // end, the local variable holds the one reference left. `last` shows that the captures survive
    // when the callback is cleared while it runs.
    third->onResponse = [&, last = std::string("3")](HttpResponse&) {
        third->onResponse = nullptr;  // destroys the running callback
        answered += last;
    };
    third->sendQueued();
    peer.answers["/urgent"] = answer;
    HttpRequest::post(peer.url("/urgent"), "where is the server?", record("urgent "))->send();

    stepUntil(peer, [&] { return answered == "urgent " && peer.requests.size() == 2; });
    EXPECT_TRUE(peer.requests[0].ends_with("where is the server?") ||
                peer.requests[1].ends_with("where is the server?"));
    // Clearing the callback silences a queued request but doesn't withdraw it: four requests
    // arrive, and the log lacks the 2.
    unwanted->onResponse = nullptr;
    for (const char* path : {"/3", "/2", "/1"}) peer.answers[path] = answer;
    stepUntil(peer, [&] { return answered == "urgent 13"; });
    EXPECT_EQ(peer.requests.size(), 4u);
    EXPECT_EQ(third->getReferenceCount(), 1);
}
