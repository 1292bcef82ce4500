// Measures the game's memory after every screen of the package has been open, one after the other.

#include <malloc.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/loop/Window.h"
#include "engine/scene/SceneFile.h"
#include "tests/game/HeadlessMatch.h"
#include "tools/bench/MeasuredGame.h"
#include "ui/base/Loading.h"

namespace {

double getMegabytes() {
    // Hands free heap pages back to the system first; they would count as resident otherwise.
    malloc_trim(0);
    long total = 0, resident = 0;  // pages
    std::ifstream("/proc/self/statm") >> total >> resident;
    // With pages of 4096 bytes, 51,200 resident pages are 200 MB.
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void show(const std::string& file) {
    Director::In().replaceScene(createScene(Layer::create()));
    Director::In().step();
    // A file that gives no node leaves the scene empty, and the run goes on with the next one.
    if (const RefPtr<Node> screen = SceneFile::load(file)) Director::In().getRunningScene()->addChild(screen);
    for (int frame = 0; frame < 3; ++frame) {
        Director::In().step();
        Window::In()->draw();
    }
}

}  // namespace

int main() {
    const MeasuredGame game;
    startMatch(GameMode::League);  // some screens show the player
    for (const auto& entry : std::filesystem::recursive_directory_iterator(PACKAGE_DIR)) {
        if (entry.path().extension() == ".csb") show(std::filesystem::relative(entry.path(), PACKAGE_DIR));
    }
    // Replaces the last screen by an empty scene, so the figure shows what remains after all
    // screens, not what an open one needs.
    Director::In().replaceScene(createScene(Layer::create()));
    Director::In().step();
    std::printf("memory_mb %.0f MB\n", getMegabytes());
}
