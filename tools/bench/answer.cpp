// Measures how many steps an answer of a local game server takes, and the time to read the longest one.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/HttpUserInfo.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "server/GameServer.h"

namespace {

constexpr int rounds = 3;  // the server delays more frequent sign-ins

struct Answer {
    int steps = 0;
    double milliseconds = 0;  // for the step that read it
};

// Lets the server and the game take turns on this thread until a callback sets the flag. The flag
// is a reference because it changes during these calls.
Answer waitFor(GameServer& server, const bool& hasArrived) {
    using namespace std::chrono;
    Answer answer;
    while (!hasArrived) {
        server.poll();
        const auto start = steady_clock::now();
        Director::In().step();
        // Overwritten in each pass, so the time of the last step remains, after which the flag was
        // found set.
        answer.milliseconds = duration<double, std::milli>(steady_clock::now() - start).count();
        ++answer.steps;
    }
    return answer;
}

template <class Reply, class Request>
Answer ask(GameServer& server, const char* command, const Request& request, bool withMsgId) {
    // The callback refers to this local variable, so the function may return only after waitFor()
    // has seen the answer.
    bool hasArrived = false;
    SocketSendMsgUtils_abstract::ask<Reply>(command, "bench", request, [&](bool, const Reply&) { hasArrived = true; },
                                            {.withMsgId = withMsgId});
    return waitFor(server, hasArrived);
}

}  // namespace

int main() {
    Files::setPackageRoot(PACKAGE_DIR);
    const std::string folder = std::filesystem::temp_directory_path() / "bench-answer/";
    // Clears what an earlier run may have left, so that each run starts with a new world.
    std::filesystem::remove_all(folder);
    Files::createFolder(folder);
    const auto server = GameServer::start({.world = {.folder = folder}});
    if (!server) return 1;

    bool isOpen = false;
    WWebSocketUtils::getInstance()->connectWithIpAndPort(server->socketUrl(), [&](auto) { isOpen = true; });
    // The connection needs both sides to make progress as well, so it is awaited like an answer;
    // its step count is not used.
    waitFor(*server, isOpen);

    NetModelSpace::UserLoginParameter login;
    login.cid = HttpUserInfo::Publisher;
    login.plat_account = login.imei = "bench";
    int steps = 1000;
    double reading = 1e9;  // of the fastest round, the least disturbed by other programs
    for (int round = 0; round < rounds; ++round) {
        // The two figures come from different requests: the reading time from command 201, the
        // number of steps from command 16. Each keeps its own minimum, so they may stem from
        // different rounds.
        reading = std::min(reading, ask<NetModelSpace::UserLogin>(*server, "201", login, false).milliseconds);
        steps =
            std::min(steps, ask<NetModelSpace::TimeDetail>(*server, "16", NetModelSpace::TimeParameter(), false).steps);
    }
    std::printf("answer_steps %d steps\nlogin_read_ms %.3f ms\n", steps, reading);
    Session::end();
    std::filesystem::remove_all(folder);
}
