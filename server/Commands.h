#pragma once

#include <functional>
#include <string>

#include "kit/Clock.h"
#include "server/World.h"

namespace server {

// A player's request: a message of its own, or one element of a batch.
struct Call {
    World& world;
    int player = 0;  // signed in on this connection; changed by a login, and by deleting the account
    std::string command, name;
    Json data;
    bool isAlone = true;
    double start = Clock::cpuTime();
    std::string address;  // of the client; only set for a login

    // The server has one thread: nobody else is served meanwhile.
    bool takesTooLong() const { return Clock::cpuTime() - start > 0.1; }
};

// Commands that are treated differently from all others.
namespace command {
constexpr const char *serverTime = "16", *login = "201", *insertChest = "303", *several = "800", *batch = "801";
}

// Registers the function that executes a command, by the command's number:
//     const Command greeting("2100", greet);
class Command {
public:
    // `run` gets a complete request, but its values come from the client unchecked.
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

// For the log: player and command.
std::string describe(const Call& call);

// Executes the request in the open transaction. Throws a Refusal for the whole message.
Answer execute(Call& call);
// The answer to a message that was refused.
Answer refuse(const Call& call, int code);

// The reply of a command that only returns a status.
template <class Reply> Reply answered(bool status) {
    Reply reply;
    reply.status = status;
    return reply;
}

// The player whose account a login names; 0 when there is no such account yet.
int accountNamedBy(World& world, const Json& login);

}  // namespace server
