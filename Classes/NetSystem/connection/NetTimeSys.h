#pragma once

#include <cstdint>
#include <string>

// The server's time for everything that goes by days: the device's clock and how far it is off, which is asked after
// each sign-in and each return to the game.
class NetTimeSys {
public:
    static NetTimeSys* getInstance();

    // Seconds since 1970.
    int64_t getRealTime() const;
    void onEnterGameGetTime();

private:
    int offset = 0;
};

// Now, in the form in which days are stored: seconds since 1970.
std::string getDayString();
