#include <dlfcn.h>
#include <fcntl.h>
#include <getopt.h>
#include <malloc.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "engine/host/GameMain.h"
#include "host/Activity.h"

// The desktop launcher: starts the host activity, which loads the game library, and runs the game on the main thread.
namespace {

constexpr const char* usage =
    "riruvudur [--profile FOLDER] [--package FOLDER] [--server ADDRESS] [--game LIBRARY] [--offscreen] [--no-host]\n";
constexpr const char* alreadyRunning =
    "The game is already running with this profile. For another player, add --profile FOLDER.\n";

struct CommandLine {
    GameOptions game{.packageFolder = PACKAGE_DIR, .profileFolder = "play-data"};
    std::string library = GAME_LIBRARY;
    bool hosted = true;
    bool valid = true;
};

CommandLine read(int count, char** arguments) {
    static const option names[] = {{"profile", required_argument, nullptr, 'p'},
                                   {"package", required_argument, nullptr, 'a'},
                                   {"server", required_argument, nullptr, 's'},
                                   {"game", required_argument, nullptr, 'g'},
                                   {"offscreen", no_argument, nullptr, 'o'},
                                   {"no-host", no_argument, nullptr, 'n'},
                                   {}};
    CommandLine line;
    for (int found; (found = getopt_long(count, arguments, "", names, nullptr)) != -1;) {
        switch (found) {
            case 'p': line.game.profileFolder = optarg; break;
            case 'a': line.game.packageFolder = optarg; break;
            case 's': line.game.serverAddress = optarg; break;
            case 'g': line.library = std::filesystem::absolute(optarg); break;
            case 'o': line.game.offscreen = true; break;
            case 'n': line.hosted = false; break;
            default: line.valid = false;
        }
    }
    if (optind < count) line.valid = false;
    return line;
}

// Two games with one profile would overwrite each other's progress. Waits up to 3 s for one that was just closed.
bool isAlreadyRunning(const std::string& profile) {
    std::error_code unwritable;  // reported by the game itself
    std::filesystem::create_directories(profile, unwritable);
    const int folder = open(profile.c_str(), O_RDONLY | O_CLOEXEC);  // never closed: keeps the lock until the end
    for (int tries = 0; flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; ++tries) {
        if (tries == 30) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return false;
}

}  // namespace

int main(int count, char** arguments) {
    const CommandLine line = read(count, arguments);
    if (!line.valid) return std::fputs(usage, stderr), 2;
    umask(077);  // other users can't read the player's identity and login
    // One malloc arena: with one per thread, memory freed by loaded pictures would stay in several of them.
    mallopt(M_ARENA_MAX, 1);
    if (isAlreadyRunning(line.game.profileFolder)) return std::fputs(alreadyRunning, stderr), 1;

    void* const game = dlopen(line.library.c_str(), RTLD_LAZY);
    const auto run = game ? reinterpret_cast<decltype(&gameMain)>(dlsym(game, "gameMain")) : nullptr;
    if (!run) return std::fprintf(stderr, "%s\n", dlerror()), 1;
    if (!line.hosted) return run(&line.game);

    if (!activity::start({line.game.profileFolder, line.library, !line.game.offscreen})) return 1;
    const int result = run(&line.game);
    activity::end();
    return result;
}
