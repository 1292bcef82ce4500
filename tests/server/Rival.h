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

    void search(int league, int price = 0, int searchTime = -1);
    void createRoom(bool isPrivate = false);
    void joinRoom(int64_t number);
    void press(int act, int stamp = 0);
    // Reports the end of the match. With his own id as winner, he has won.
    void report(int winner) { say(C2SStopCmdRoot{.data = {.winId = winner}}); }
    template <class Root> void say(const Root& message) { line.send(ajson::write(message)); }

    // Call it in each step: reads and answers messages.
    void play();
    // Plays until `test` is true. False after two seconds.
    bool playUntil(const std::function<bool()>& test);

    Player account;  // at the game server
    Line line;       // to the match server
    int id = 0;

    S2CRoomInfo room;            // latest state; without a number, he is in no room
    int refusal = 0;             // error code of the last request for a room
    S2CStartMatchData opponent;  // found by the search
    bool hasFound = false;
    bool answersRooms = true;
    std::vector<S2CCmdData> frames;
    std::vector<int64_t> heard;  // numbers of the received commands, except frames

private:
    void hear(const std::string& text);

    double nextWord = 0;
};
