#pragma once

#include "online/VSWebSocket.h"

// A connection to the match server for tests: its handlers can be removed, and called without a server.
class TestVSWebSocket : public VSWebSocket {
public:
    using VSWebSocket::DisPath;
    using VSWebSocket::VSWebSocket;

    void RemoveReceiveCallBack(int command) { handlers.erase(command); }
    void ClearReceiveCallBack() { handlers.clear(); }
    // Calls the handlers of room messages.
    void TestEvent() { DisPath(1004, "Test Event"); }
};
