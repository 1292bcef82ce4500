#pragma once

// What the game server says without being asked.
class ContinousListenManager {
public:
    // Again on every connection.
    static void startListening();
};
