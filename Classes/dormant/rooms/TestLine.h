#pragma once

#include "online/VSWebSocket.h"

// A connection to the match server whose handlers can be removed, and called without a message from the server.
class TestLine : public VSWebSocket {
public:
    using VSWebSocket::DisPath;
    using VSWebSocket::VSWebSocket;

    void RemoveReceiveCallBack(int command) { handlers.erase(command); }
    void ClearReceiveCallBack() { handlers.clear(); }
    // Calls the handlers of room messages.
    void TestEvent() { DisPath(1004, "Test Event"); }
};
