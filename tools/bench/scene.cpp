// Measures the time to create 300 nodes from cached scene files.

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "engine/scene/SceneFile.h"
#include "tools/bench/MeasuredGame.h"

namespace {

// Large scenes of the game, with slightly more than 300 nodes in all.
constexpr const char* files[] = {
    "Riruvudur/MainLayer/SettingLayer.csb",     "Riruvudur/2023LotteryTurntable/2023LotteryTurntable.csb",
    "Riruvudur/Tournament/TournamentLayer.csb", "Riruvudur/WorldCup-2020/WorldCupLayer.csb",
    "Riruvudur/2021LevelsPass/levelspass.csb",
};
constexpr int rounds = 50;

void open(Node& parent) {
    for (const char* file : files) parent.addChild(SceneFile::load(file));
}

}  // namespace

int main() {
    const MeasuredGame game;

    using namespace std::chrono;
    double best = 1e9;  // of the fastest round, the least disturbed by other programs
    int nodes = 0;
    for (int round = 0; round < rounds; ++round) {
        const RefPtr<Node> screen = Node::create();
        Director::In().getRunningScene()->addChild(screen);
        const int before = Node::livingCount();
        const auto start = steady_clock::now();
        open(*screen);
        if (round > 0) best = std::min(best, duration<double, std::milli>(steady_clock::now() - start).count());
        nodes = Node::livingCount() - before;
        screen->removeFromParent();
    }
    std::printf("scene_open_ms %.2f ms\n", best * 300 / nodes);
}
