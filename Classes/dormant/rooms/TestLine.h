#pragma once

#include "online/VSWebSocket.h"

// A line to the match server whose hearers can be sent away, and are told things that no server has said.
class TestLine : public VSWebSocket {
public:
    using VSWebSocket::DisPath;
    using VSWebSocket::VSWebSocket;

    void RemoveReceiveCallBack(int command) { handlers.erase(command); }
    void ClearReceiveCallBack() { handlers.clear(); }
    // To whoever hears of rooms.
    void TestEvent() { DisPath(1004, "Test Event"); }
};
