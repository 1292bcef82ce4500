#pragma once

#include <string>
#include <vector>

#include "NetSystem/NetModels/UserLogin.h"
#include "kit/Json.h"
#include "tests/server/CommandNumbers.h"
#include "tests/server/WebSocketClient.h"

// A scripted client of the game server.
class Player : public WebSocketClient {
public:
    using enum NetModelSpace::UserLoginParameter::EN_LOGIN_TYPE;
    static constexpr int idBeforeLogin = -5566;  // as in a real game

    explicit Player(GameServer& server);

    // Signs in with an account name, and stores the player's id for the checksums of later messages. Returns the reply.
    Json logIn(const std::string& account, NetModelSpace::UserLoginParameter::EN_LOGIN_TYPE type = LoginScreen,
               const std::string& device = "phone");
    // Sends a request with the next message id and waits. Returns the reply, or null if none came.
    Json ask(const std::string& command, const std::string& data, const std::string& name = "test");
    int coins() { return profile("CoinsNum"); }
    int profile(const std::string& member);

    // The steps of ask(). Messages with id 0 are sent without an id.
    std::string request(const std::string& command, const std::string& data, int id, const std::string& name = "test");
    std::string read();  // the next reply; skips push messages
    std::string exchange(const std::string& frame) { return send(frame), read(); }

    // The push messages since the last call.
    std::vector<Json> takePushMessages();

    int id = idBeforeLogin;
    int lastMessageId = 0;

private:
    void sortMessages();

    GameServer& server;
    std::vector<std::string> replies;
    std::vector<Json> pushMessages;
};
