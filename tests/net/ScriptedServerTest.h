#pragma once

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "tests/engine/Peers.h"
#include "tests/net/ClientServerTest.h"

inline WWebSocketUtils& connection() { return *WWebSocketUtils::getInstance(); }

// Fixture with a scripted WebSocket server in place of the real one.
class ScriptedServerTest : public ClientServerTest {
protected:
    ScriptedServerTest() {
        HttpDataManager::setUniqueUserId(10000001);
        connection().connectWithIpAndPort(peer.url(), nullptr);
        pollUntil([] { return connection().isCanSendMessage_raw(); });
        connection().initMsgIdWhenLoginSucceed(10000, "");
    }
    void pollUntil(const std::function<bool()>& test) {
        waitUntil([&] { return peer.poll(), test(); });
    }
    std::string nextRequest() {
        const size_t before = peer.received.size();
        pollUntil([&] { return peer.received.size() > before; });
        return peer.received.back();
    }
    // Sends a message and waits until the game has read it: a second message sets the time, and arrives after it.
    void sendToGame(const std::string& message) {
        peer.send(message);
        const std::string time = std::to_string(1800000000 + 100 * ++sent);
        peer.send(R"({"header":{"cmd":"1","event_name":""},"code":0,"time":)" + time + "}");
        pollUntil(
            [&] { return NetTimerCenter::getInstance()->getTimeSince1970InSeconds() >= 1800000000 + 100 * sent - 1; });
    }

    WebSocketPeer peer;
    int sent = 0;
};
