// Measures how many online matches one core can serve, and how late frames are when 500 run at once.

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <thread>
#include <vector>

#include "kit/Clock.h"
#include "kit/Files.h"
#include "server/GameServer.h"
#include "tests/server/Rival.h"

namespace {

constexpr int matches = 500;
constexpr double seconds = 5;

using Rivals = std::vector<std::unique_ptr<Rival>>;

// Brings two new players into a common room and returns once their match is starting.
void startMatch(GameServer& server, Rivals& rivals) {
    const std::string number = std::to_string(rivals.size());
    Rival& host = *rivals.emplace_back(std::make_unique<Rival>(server, "host" + number));
    Rival& guest = *rivals.emplace_back(std::make_unique<Rival>(server, "guest" + number));
    host.createRoom();
    // The number is 0 until the server has reported the room, and the guest needs it to join.
    host.playUntil([&] { return host.room.deskNo != 0; });
    guest.joinRoom(host.room.deskNo);
    // playUntil() belongs to the host, so the condition also lets the guest play each time it is
    // checked; the comma discards that result.
    host.playUntil([&] { return guest.play(), host.room.status == S2CRoomInfo::Starting; });
}

// Every player presses something in one of 50 rounds.
void play(Rivals& rivals, double until, const std::function<void(Rival&)>& onStep) {
    for (int round = 0; Clock::steady() < until; ++round) {
        for (size_t i = 0; i < rivals.size(); ++i) {
            rivals[i]->play();
            onStep(*rivals[i]);
            // Spreads the presses over the rounds: rival 3 presses in rounds 47, 97 and so on. The
            // argument is -1, 0 or 1, depending on the index.
            if ((round + int(i)) % 50 == 0) rivals[i]->press(int(i) % 3 - 1);
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

}  // namespace

int main() {
    Files::setPackageRoot(PACKAGE_DIR);
    const std::string folder = std::filesystem::temp_directory_path() / "bench-matches/";
    std::filesystem::remove_all(folder);
    const auto server = GameServer::start({.world = {.folder = folder, .hasBuiltInPlayers = false}});
    if (!server) return 1;

    Rivals rivals;
    for (int i = 0; i < matches; ++i) startMatch(*server, rivals);

    std::atomic<bool> isOver = false;
    std::atomic<double> cpuTime = 0;
    std::thread thread([&] {
        while (!isOver) {
            server->poll();
            server->wait(0.25);
            // Sampled on the server's thread; the main thread reads only the latest sample,
            // through the atomic.
            cpuTime = Clock::cpuTime();
        }
    });
    // From here on the thread polls the server. The rivals must stop doing so on both of their
    // connections, or two threads would run the server at once.
    for (const auto& rival : rivals) rival->matchSocket.pollServer = rival->account.pollServer = nullptr;
    // Nine seconds of play go unmeasured, which keeps the start of the matches out of the figures.
    play(rivals, Clock::steady() + 9, [](Rival&) {});

    // Delays are relative to the earliest frame of each match.
    std::vector<double> delays;
    const double start = Clock::steady(), cpuTimeBefore = cpuTime;
    std::map<const Rival*, std::pair<size_t, double>> first, last;
    play(rivals, start + seconds, [&](Rival& rival) {
        const size_t count = rival.frames.size();
        // Rivals are visited more often than frames arrive; only a visit that finds new ones
        // counts.
        if (last[&rival].first == count) return;
        const double now = Clock::steady();
        last[&rival] = {count, now};
        const auto& [firstCount, firstTime] = first.try_emplace(&rival, count, now).first->second;
        // Frames are due 12 times a second. If 24 more have arrived 2.05 s after a rival's first
        // sample, the delay is 2.05 - 24 / 12 = 0.05 s. It is negative if that first sample was
        // later than this one.
        delays.push_back(now - firstTime - double(count - firstCount) / 12);
    });
    // The part of one core that the server has used. At 0.25, 500 matches give 500 / 0.25 = 2000
    // per core.
    const double cpuShare = (cpuTime - cpuTimeBefore) / (Clock::steady() - start);
    isOver = true;
    thread.join();

    // Of 10,000 delays, this is the one at index 9,900 in sorted order.
    const size_t percentile = delays.size() * 99 / 100;
    std::ranges::nth_element(delays, delays.begin() + long(percentile));
    std::printf("matches_per_core %.0f matches\nmatches_late_ms %.0f ms\n", matches / cpuShare,
                delays[percentile] * 1000);
    rivals.clear();
    std::filesystem::remove_all(folder);
}
