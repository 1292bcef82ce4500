#pragma once

#include <string>
#include <vector>

#include "kit/Json.h"
#include "tests/server/Line.h"

// A game that connects to the server as the real one does, but says what the test says.
class Player : public Line {
public:
    explicit Player(GameServer& server);

    // Signs in with a name of the publisher's accounts; later messages carry its ids. Answers the reply.
    Json logIn(const std::string& account, int type = 0, const std::string& device = "phone");
    // Sends a request with the next id and waits: the reply, or null when none came.
    Json ask(const std::string& command, const std::string& data, const std::string& name = "test");
    int coins() { return profile("CoinsNum"); }
    int profile(const std::string& member);

    // The same in pieces. A request without an id has id 0.
    std::string request(const std::string& command, const std::string& data, int id, const std::string& name = "test");
    std::string read();  // the next message that is no news
    std::string exchange(const std::string& frame) { return send(frame), read(); }

    // What the server told by itself, so far.
    std::vector<Json> news();

    int id = -5566, lastId = 0;

private:
    void sort();

    GameServer& server;
    std::vector<std::string> replies;
    std::vector<Json> told;
};
