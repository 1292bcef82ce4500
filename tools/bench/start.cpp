// Measures the time from the start of the program, host included, until the first screen has responded to a touch.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Loop.h"
#include "engine/tree/Scheduler.h"
#include "engine/ui/Button.h"
#include "host/Activity.h"
#include "ui/base/SceneOwner.h"

namespace {

constexpr int starts = 5;
constexpr int longestStart = 20;  // seconds
constexpr const char* firstButton = "GuestLoginBtn";
constexpr const char* server = "127.0.0.9";  // an address that no other game uses

// Runs the game until it has drawn a frame, and a button has responded to a touch.
int start(const std::string& profile) {
    if (!activity::start({.profileFolder = profile, .game = GAME_LIBRARY})) return 1;
    const LaunchedGame game(
        {.packageFolder = PACKAGE_DIR, .profileFolder = profile, .serverAddress = server, .offscreen = true});
    const auto press = [](float) {
        Scene* const scene = Director::In().getRunningScene();
        const auto* const button = dynamic_cast<ui::Button*>(SceneOwner::getNodeByName(scene, firstButton));
        if (!button || !button->isVisible()) return;
        if (button->isHighlighted()) std::_Exit(0);
        const Size size = button->getContentSize();
        Input::In().touch(1, TouchPhase::Began, button->convertToWorldSpace({size.width / 2, size.height / 2}));
    };
    Scheduler::In().schedule(press, &game, "press", 0);
    Loop::run();
    return 1;
}

// Starts a child process.
template <class... Arguments> pid_t run(const char* program, Arguments... arguments) {
    const pid_t child = fork();
    if (child != 0) return child;
    execl(program, program, arguments..., nullptr);
    std::_Exit(1);
}

}  // namespace

int main(int count, char** arguments) {
    const std::string profile = std::filesystem::temp_directory_path() / "bench-start/";
    if (count > 1) return alarm(longestStart), start(profile);

    // The button comes once the game has found its server.
    run(GAME_SERVER, "--address", server, "--data", (profile + "server").c_str(), "--for",
        std::to_string(getpid()).c_str());

    using namespace std::chrono;
    double best = 1e9;  // the fastest start is the least disturbed by other programs
    for (int i = 0; i < starts; ++i) {
        const auto begin = steady_clock::now();
        int result = 1;
        waitpid(run(arguments[0], "once"), &result, 0);
        if (result != 0) return std::fputs("the first screen doesn't respond to a touch\n", stderr), 1;
        best = std::min(best, duration<double, std::milli>(steady_clock::now() - begin).count());
    }
    std::filesystem::remove_all(profile);
    std::printf("start_ms %.0f ms\n", best);
}
