#pragma once

#include <cstdint>
#include <string>

// Server time for daily resets, events and long waits: the device's clock plus an offset, which is updated after each
// sign-in and each return to the game.
class NetTimeSys {
public:
    static NetTimeSys* getInstance();

    // Seconds since 1970.
    int64_t getRealTime() const;
    void onEnterGameGetTime();

private:
    int offset = 0;
};

// The server time in the format in which days are stored: seconds since 1970, as text.
std::string getDayString();
