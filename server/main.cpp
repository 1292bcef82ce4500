#include <getopt.h>
#include <sys/types.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "kit/Files.h"
#include "server/GameServer.h"

// The local game server. Started for a program, it ends when that is gone and nobody has been connected for a while.
namespace {

constexpr const char* usage = "game-server [--data FOLDER] [--package FOLDER] [--address ADDRESS] [--for PROCESS]\n";
constexpr double secondsToStay = 10;

struct CommandLine {
    std::string data = "play-data/server", package = PACKAGE_DIR, address = "127.0.0.1";
    pid_t process = 0;
    bool valid = true;
};

CommandLine read(int count, char** arguments) {
    static const option names[] = {{"data", required_argument, nullptr, 'd'},
                                   {"package", required_argument, nullptr, 'p'},
                                   {"address", required_argument, nullptr, 'a'},
                                   {"for", required_argument, nullptr, 'f'},
                                   {}};
    CommandLine line;
    for (int found; (found = getopt_long(count, arguments, "", names, nullptr)) != -1;) {
        switch (found) {
            case 'd': line.data = optarg; break;
            case 'p': line.package = optarg; break;
            case 'a': line.address = optarg; break;
            case 'f': line.process = std::atoi(optarg); break;
            default: line.valid = false;
        }
    }
    if (optind < count) line.valid = false;
    return line;
}

bool isRunning(pid_t process) { return process > 0 && kill(process, 0) == 0; }

}  // namespace

int main(int count, char** arguments) {
    const CommandLine line = read(count, arguments);
    if (!line.valid) return std::fputs(usage, stderr), 2;
    std::signal(SIGPIPE, SIG_IGN);
    Files::setPackageRoot(line.package);

    GameServer::Options options{.world = {.folder = line.data}, .address = line.address};
    options.httpPort = options.settings.httpPort;
    options.gamePort = options.settings.gamePort;
    const auto server = GameServer::start(options);
    if (!server) return std::fputs("game-server: the address is taken, or the data can't be opened\n", stderr), 1;
    while (!line.process || server->secondsAlone() < secondsToStay || isRunning(line.process)) {
        server->poll();
        server->wait(0.25);
    }
}
