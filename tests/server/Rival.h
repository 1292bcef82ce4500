#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/MatchRooms.h"
#include "tests/server/Player.h"

// A scripted second player of an online match. He signs in at both servers; with play() he does by himself what every
// game does: he stays in touch, and says that he is ready.
class Rival {
public:
    Rival(GameServer& server, const std::string& account);

    void search(int league, int price = 0, int searchTime = -1);
    void createRoom(bool isPrivate = false);
    void joinRoom(int64_t number);
    void press(int act, int stamp = 0);
    // That the match is over: with his own id he has won.
    void report(int winner) { say(C2SStopCmdRoot{.data = {.winId = winner}}); }
    template <class Root> void say(const Root& message) { line.send(ajson::write(message)); }

    // Call it in each step. Hears what has come, and answers it.
    void play();
    // Until a message has changed something that the test waits for.
    bool playUntil(const std::function<bool()>& test);

    Player account;  // at the game server
    Line line;       // to the match server
    int id = 0;

    S2CRoomInfo room;            // as last heard; without a number he is in none
    int refusal = 0;             // of the last room
    S2CStartMatchData opponent;  // found by the search
    bool hasFound = false;
    bool answersRooms = true;
    std::vector<S2CCmdData> frames;
    std::vector<int64_t> heard;  // commands, but for frames

private:
    void hear(const std::string& text);

    double nextWord = 0;
};
