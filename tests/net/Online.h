#pragma once

#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "server/GameServer.h"
#include "tests/journeys/Journey.h"

template <class T> struct KeptKey;

// A port that nobody else on this machine gets, also while no server listens there.
class ReservedPort {
public:
    ReservedPort();
    ~ReservedPort();
    ReservedPort(const ReservedPort&) = delete;
    ReservedPort& operator=(const ReservedPort&) = delete;

    int number = 0;

private:
    const int socket;
};

// Game and server side by side on one clock, a step each in turn, with real sockets between them.
class Online : public Journey {
protected:
    Online();
    ~Online() override;

    void startServer();
    void steps(int count) override;
    void step() { steps(1); }
    // So many seconds go by at once, and the game asks the server for the time.
    void pass(int time);
    // A node of this name takes the player's next tap whenever it shows: whoever waits may be asked to try again.
    void playUntil(const std::function<bool()>& test, const std::string& answer = "");

    // Without the login screen.
    void signIn();
    // Whoever has signed in knows the game already: no first match, and no hand that points at buttons.
    void skipLessons();
    // Both, with everything that the player has.
    void startSession();
    // The game ends at once, and the player starts it again.
    void restartGame();
    // And signs in.
    void again();
    // It has no time to keep anything more for then.
    void killGame();
    // Where the device keeps what the server may not have heard of this player.
    static constexpr const char* unsentKey = "unsentMessages 3 bo";

    int balance(const std::string& member) { return server->getProfile(player)[member].toInt(); }
    // What the server keeps for him and the equipment that he has, as the game knows them.
    static int kept(const KeptKey<int>& key);
    static int countPieces();

    // Adds coins or diamonds.
    using Done = std::function<void(bool)>;
    static void add(const std::string& name, const std::string& what, int count, Done done);

    const ScratchFolder serverFolder;
    const ReservedPort matchPort;  // the game keeps this one for the whole session
    std::unique_ptr<GameServer> server;
    double now = 1700000000;
    int player = 0;
    std::string heard;  // by callbacks, in their order
    Done note(const std::string& name) {
        return [this, name](bool succeeded) { heard += name + (succeeded ? " " : "! "); };
    }
};
