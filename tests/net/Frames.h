#pragma once

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "tests/engine/Peers.h"
#include "tests/net/Online.h"

inline WWebSocketUtils& line() { return *WWebSocketUtils::getInstance(); }

// Fixture with a scripted WebSocket server in place of the real one.
class Frames : public Online {
protected:
    Frames() {
        HttpDataManager::setUniqueUserId(10000001);
        line().connectWithIpAndPort(peer.url(), nullptr);
        listenUntil([] { return line().isCanSendMessage_raw(); });
        line().initMsgIdWhenLoginSucceed(10000, "");
    }
    void listenUntil(const std::function<bool()>& test) {
        playUntil([&] { return peer.poll(), test(); });
    }
    std::string nextFrame() {
        const size_t before = peer.received.size();
        listenUntil([&] { return peer.received.size() > before; });
        return peer.received.back();
    }
    // Sends a message, and another one that sets the time: once the game has that time, it has read both.
    void say(const std::string& message) {
        peer.send(message);
        const std::string time = std::to_string(1800000000 + ++said);
        peer.send(R"({"header":{"cmd":"1","event_name":""},"code":0,"time":)" + time + "}");
        listenUntil(
            [&] { return NetTimerCenter::getInstance()->getTimeSince1970InSeconds() >= 1800000000 + said - 1; });
    }

    WebSocketPeer peer;
    int said = 0;
};
