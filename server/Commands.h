#pragma once

#include <functional>
#include <string>

#include "kit/Clock.h"
#include "server/World.h"

namespace server {

// What a player asks for, alone or as one element of a batch.
struct Call {
    World& world;
    int player = 0;  // who is logged in on this connection; changed by a login and by the end of an account
    std::string command, name;
    Json data;
    bool isAlone = true;
    double start = Clock::worked();
    std::string address;  // that a login comes from

    // Nobody else is served meanwhile.
    bool takesTooLong() const { return Clock::worked() - start > 0.1; }
};

// Commands that are treated differently from all others.
namespace command {
constexpr const char *serverTime = "16", *login = "201", *insertChest = "303", *several = "800", *batch = "801";
}

// One command by its number, beside the function that does it:
//     const Command greeting("2100", greet);
class Command {
public:
    // What it is asked with has been read and is complete; its values are the player's.
    template <class Reply, class Asked>
    Command(const char* number, Reply (*run)(Call&, const Asked&))
        : Command(number, [run](Call& call) {
              Asked asked;
              read(call, {&asked, ajson::typeOf<Asked>});
              return text(run(call, asked));
          }) {}
    template <class Reply>
    Command(const char* number, Reply (*run)(Call&)) : Command(number, [run](Call& call) { return text(run(call)); }) {}

private:
    Command(const char* number, std::function<std::string(Call&)> run);

    static void read(const Call& call, const ajson::Place& asked);
    static std::string text(const std::string& json) { return json; }
    template <class Model> static std::string text(const Model& model) { return ajson::write(model); }
};

struct Answer {
    int code = Done;
    std::string data = "{}";
};

// For the log: who asks for what.
std::string describe(const Call& call);

// Does what is asked, in the change that is under way. A refusal ends the whole message.
Answer execute(Call& call);
// The answer to a message of which nothing was done.
Answer refuse(const Call& call, int code);

// The reply of a command that is asked for a yes or no.
template <class Reply> Reply answered(bool status) {
    Reply reply;
    reply.status = status;
    return reply;
}

// Whom a login would make the player of the connection; 0 when there is no such account yet.
int accountNamedBy(World& world, const Json& login);

}  // namespace server
