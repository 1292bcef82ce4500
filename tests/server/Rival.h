#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/MatchRooms.h"
#include "tests/server/Player.h"

// A scripted second player of an online match, signed in at both servers. play() does what every game does by itself:
// it sends keep-alive messages, and confirms that the player is ready.
class Rival {
public:
    Rival(GameServer& server, const std::string& account);

    void search(int league, int fee = 0, int searchTime = -1);
    void createRoom(bool isPrivate = false);
    void joinRoom(int64_t number);
    void press(int act, int stamp = 0);
    // Reports the result of the match: the own id for a win, 0 for a defeat.
    void report(int winner) { send(C2SStopCmdRoot{.data = {.winId = winner}}); }
    template <class Root> void send(const Root& message) { matchSocket.send(ajson::write(message)); }

    // Reads and answers messages. Call it in each step.
    void play();
    // Plays until `test` is true. False after two seconds.
    bool playUntil(const std::function<bool()>& test);

    Player account;               // at the game server
    WebSocketClient matchSocket;  // at the match server
    int id = 0;

    S2CRoomInfo room;            // latest state; has no number when the player is in no room
    int refusal = 0;             // error code of the last request for a room
    S2CStartMatchData opponent;  // found by the search
    bool hasOpponent = false;
    bool confirmsMatches = true;
    std::vector<S2CCmdData> frames;
    std::vector<int64_t> received;  // numbers of the received commands, except frames

private:
    void onMessage(const std::string& text);

    double nextKeepAlive = 0;
};
