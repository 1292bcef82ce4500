// Measures a rollback of an online match that simulates 36 ticks again, with new strokes among them.

#include <algorithm>
#include <cstdio>
#include <vector>

#include "kit/Clock.h"
#include "kit/Files.h"
#include "tests/game/VsBot.h"

int main() {
    Files::setPackageRoot(PACKAGE_DIR);
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    VsMatch match({3, 100}, makeRecord(), makeRecord());
    // The order matters: the loop below takes index 0 for the left side and 1 for the right.
    VsBot players[] = {{match, LeftSide}, {match, RightSide}};

    std::vector<double> times;
    while (times.size() < 2000) {
        for (const StandSide side : {LeftSide, RightSide}) {
            PlayerControlVs& player = match.getPlayer(side);
            const std::optional<ActType> act = players[side == LeftSide ? 0 : 1].chooseInput(0, player.position.x);
            if (!act) continue;
            player.setAction(ActControl(*act).isMove() ? ActType(int(*act) * side) : *act);
        }
        match.step(false);

        const VsMatch::Snapshot now = match.saveAllState();
        const double start = Clock::cpuTime();
        // The timed part restores the state and simulates 36 ticks; saving is not included.
        match.backToState(now);
        for (int i = 0; i < 36; ++i) match.step(false);
        times.push_back(1000 * (Clock::cpuTime() - start));
        // Discards the 36 ticks, so the match itself advances by just one tick per pass and the
        // bots continue from there.
        match.backToState(now);
    }
    std::ranges::sort(times);
    // Index 1980 of 2000 sorted times, the 99th percentile.
    std::printf("resimulate_ms %.3f ms\n", times[times.size() * 99 / 100]);
}
