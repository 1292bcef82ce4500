#pragma once

#include <functional>
#include <string>

#include "kit/Clock.h"
#include "server/World.h"

namespace server {

// A player's request: a whole message, or one of several commands in it.
struct Call {
    World& world;
    int player = 0;  // signed in on this connection, or 0; set by a login, cleared by deleting the account
    std::string command, name;
    Json data;
    bool isSingle = true;  // not one of several in a message
    double start = Clock::cpuTime();
    std::string address;  // of the client; only set for a login

    // The server is single-threaded, so a slow request blocks all other players.
    bool takesTooLong() const { return Clock::cpuTime() - start > 0.1; }
};

// The numbers of commands that the server treats specially.
namespace command {
constexpr const char *serverTime = "16", *login = "201", *insertChest = "303", *mixed = "800", *batch = "801";
}

// Registers the function that executes a command, by the command's number:
//     const Command greeting("2100", greet);
class Command {
public:
    // A request that lacks a member, or has one of a wrong type, is refused without a call of `run`. The values are
    // unchecked.
    template <class Reply, class Request>
    Command(const char* number, Reply (*run)(Call&, const Request&))
        : Command(number, [run](Call& call) {
              Request request;
              parse(call, {&request, ajson::typeOf<Request>});
              return toJson(run(call, request));
          }) {}
    template <class Reply>
    Command(const char* number, Reply (*run)(Call&))
        : Command(number, [run](Call& call) { return toJson(run(call)); }) {}

private:
    Command(const char* number, std::function<std::string(Call&)> run);

    static void parse(const Call& call, const ajson::Destination& request);
    static std::string toJson(const std::string& json) { return json; }
    template <class Model> static std::string toJson(const Model& model) { return ajson::write(model); }
};

// The result of a command, or of a whole message.
struct Answer {
    int code = Done;
    std::string data = "{}";
};

// Player and command, for the log.
std::string describe(const Call& call);

// Executes the request in the open transaction. Throws a Refusal if the whole message is refused.
Answer execute(Call& call);
// The answer to a message that was refused.
Answer refuse(const Call& call, int code);

// For commands that only return a status.
template <class Reply> Reply statusReply(bool status) {
    Reply reply;
    reply.status = status;
    return reply;
}

// The player whose account is named by this login request; 0 if there is none.
int findLoginAccount(World& world, const Json& login);

}  // namespace server
