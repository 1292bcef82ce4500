/*
 * Plays a socket.io server over a bare WebSocket peer and checks the client singleton against it.
 * After a handshake the tests send raw packets and compare what the client answers or writes to
 * the shared DebugString log. Each way of ending a connection must also close the socket, after
 * which the client can connect again.
 */
#include "dormant/developers/LogLayer.h"
#include "dormant/developers/WSocketIOUtils.h"
#include "engine/loop/Director.h"
#include "tests/engine/Peers.h"
#include "tests/net/ClientServerTest.h"

namespace {

// A socket.io server with one client.
class SocketIo : public ClientServerTest {
protected:
    // The singleton and the log outlive a test, so both are reset here.
    ~SocketIo() override {
        WSocketIOUtils::releaseInstance();
        DebugString.clear();
    }
    void connect() {
        peer.received.clear();
        tester().testXXX(peer.url().substr(5));
        waitUntil([&] { return peer.poll(), !peer.isDisconnected(); });
        sendAndExpect(R"(0{"sid":"a","upgrades":[],"pingInterval":25000,"pingTimeout":20000})", "40");
    }
    void sendAndExpect(const std::string& packet, const std::string& answer) {
        peer.send(packet);
        waitUntil([&] { return peer.poll(), !peer.received.empty(); });
        EXPECT_EQ(peer.received, std::vector{answer});
        peer.received.clear();
    }
    // Waits for at least as many lines as expected, then compares exactly. With an empty list it
    // doesn't wait at all.
    void expectLog(const std::vector<std::string>& lines) {
        waitUntil([&] { return peer.poll(), DebugString.size() >= lines.size(); });
        EXPECT_EQ(DebugString, lines);
        DebugString.clear();
    }
    static WSocketIOUtils& tester() { return *WSocketIOUtils::getInstance(); }

    WebSocketPeer peer;
};

}  // namespace

TEST_F(SocketIo, EventsReachTheirHandlers) {
    connect();
    sendAndExpect("2", "3");
    peer.send(R"(40{"sid":"b"})");
    expectLog({"Test_Client connected"});

    // Of these nine packets four reach a handler; unknown events and malformed text are skipped
    // without ending the connection. The last one is logged, which shows that the client got past
    // the bad ones before it.
    for (const char* packet : {R"(42["201",{"id":7}])", R"(42["unhandled",1])", R"(4212["xxxEvent"])", "42", "42[",
                               "42[7,8]", "6", R"(42["message",[1,2]])", R"(42["yyyEvent","end"])"}) {
        peer.send(packet);
    }
    expectLog({R"(201 {"id":7})", "xxxEvent null", "Test_Client [1,2]", R"(yyyEvent "end")"});
}

TEST_F(SocketIo, ClientIsReleasedHoweverTheConnectionEnds) {
    const struct {
        const char* name;
        std::function<void()> end;
        std::vector<std::string> log;
    } cases[] = {
        {"closed by the player", [&] { tester().disconnetSocketIoAndCleanUp(); }, {}},
        {"closed by the server", [&] { peer.send("41"); }, {}},
        {"refused by the server",
         [&] { peer.send(R"(44{"message":"not authorised"})"); },
         {"Test_Client received error! not authorised"}},
        {"replaced by another connection",
         [&] { tester().testXXX("127.0.0.1:1"); },
         {"Test_Client received error! no connection"}},
        {"removed from its scene",
         [&] {
             Director::In().getRunningScene()->addChild(&tester());
             // A weak pointer turns null when its node is destroyed, so it shows whether the scene
             // held the last reference.
             const WeakPtr<Node> node = &tester();
             node->removeFromParent();
             EXPECT_FALSE(node) << "the singleton must be released";
         },
         {}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        connect();
        each.end();
        waitUntil([&] { return peer.poll(), peer.isDisconnected(); });
        // Gives unwanted lines time to appear, because expectLog returns at once for an empty
        // list.
        waitSeconds(0.1f);
        expectLog(each.log);
    }
}
