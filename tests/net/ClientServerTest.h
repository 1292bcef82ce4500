#pragma once

#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "server/GameServer.h"
#include "tests/journeys/Journey.h"
#include "tests/server/CommandNumbers.h"

// Reserves a free port, so that no other program gets it while the server is down.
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

// Fixture with game and server in one process and on one clock. They step in turns and talk over real sockets.
class ClientServerTest : public Journey {
protected:
    ClientServerTest();
    ~ClientServerTest() override;

    void startServer();
    void runSteps(int count) override;
    void step() { runSteps(1); }
    // Advances the clock by this many seconds at once, and waits until the game has the new time from the server.
    void skipTime(int duration);
    // Steps until `test` is true; fails after ten seconds of real time. Taps the node named `button` whenever it shows,
    // such as a dialog's retry button.
    void waitUntil(const std::function<bool()>& test, const std::string& button = "");

    // Connects and signs in, without the login screen.
    void signIn();
    // Marks the tutorial as finished: no first match, and no hints that point at buttons.
    void skipTutorial();
    // Signs in, skips the tutorial and loads the player's data.
    void startSession();
    // Stands for a restart of the game: ends the session and opens an empty scene.
    void restartGame();
    // Restarts the game and starts a session.
    void restartSession();
    // Like restartGame(), but as if the process was killed: it saves no unsent messages on exit.
    void killGame();
    // The device's storage key for messages that the server may not have received.
    static constexpr const char* unsentKey = "unsentMessages 3 bo";

    // Sets values on the server. The game has them after the next startSession().
    void setStored(const std::vector<StoreValue>& values);
    // A number of the player's profile on the server.
    int balance(const std::string& member) { return server->getProfile(player)[member].toInt(); }
    // The game's copy of a value that the server stores.
    static int stored(const StoreKey<int>& key);
    // The unused equipment pieces that the player has, according to the game.
    static int countPieces();

    using Done = std::function<void(bool)>;
    // Asks the server to add "CoinsNum" or "DiamondsNum". `request` is the name of the message.
    static void addCurrency(const std::string& request, const std::string& currency, int amount, Done done);

    const ScratchFolder serverFolder;
    const ReservedPort matchPort;  // the game uses the same one for the whole session
    std::unique_ptr<GameServer> server;
    double now = 1700000000;
    int player = 0;

    // Returns a callback that appends its name to the log, with a "!" if the operation has failed.
    Done logCallback(const std::string& name) {
        return [this, name](bool succeeded) { callbackLog += name + (succeeded ? " " : "! "); };
    }
    std::string callbackLog;
};
