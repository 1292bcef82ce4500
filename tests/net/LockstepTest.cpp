/*
 * Lets two bots play whole matches and checks that both devices end with the same winner, last
 * point and checksums. Input goes from a bot through a delayed channel to the room; the room's
 * messages come back through a second channel, and their frames pass a queue before the lockstep
 * applies them to the device's own match. In each step the room advances first, then both devices,
 * with the same time. All random values of a match come from one generator.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "online/FrameQueue.h"
#include "online/match/Lockstep.h"
#include "server/matches/Room.h"
#include "tests/game/VsBot.h"
#include "tests/support/Paths.h"

// Simulates matches between two devices and the server's room, on one clock and over random networks.

namespace {

constexpr int hostId = 7, guestId = 8;
constexpr int64_t frameMessage = 202, historyMessage = 204;

// Latency, and an interval without a connection.
struct NetworkConditions {
    double delay = 0.02, jitter = 0;
    // In seconds. The default break lies far beyond the 1200 seconds that a match may last, so it
    // never happens.
    double breakStart = 1e9, breakEnd = 1e9;
    bool isDetected = true;  // the server detects the disconnect at once
    // The end is exclusive: with a break from 5 to 6, the device is cut off at 5 and connected at
    // 6.
    bool isCut(double now) const { return now >= breakStart && now < breakEnd; }
};

class Device {
public:
    Device(server::Room& room, int player, const NetworkConditions& conditions, std::mt19937& random, double start)
        : side(player == hostId ? LeftSide : RightSide),
          match({int(room.getInfo().mode), int(room.getInfo().round)}, makeRecord(25, 40, 4), makeRecord(15, 60, 3)),
          lockstep(match, side),
          bot(match, side),
          room(room),
          player(player),
          conditions(conditions),
          random(random),
          start(start) {
        // Request and reply each take a channel, so both are delayed and either can be lost. The
        // lambda needs this->room because the constructor's parameter hides the member.
        queue.requestMissing = [this](int from) { send([this, from] { receive(this->room.history(from)); }); };
    }

    void receive(const std::string& text) {
        enqueue(toGame, [this, text] { handle(text); });
    }

    // The connection is updated first, so that a break discards messages that would be due in this
    // step. What the game sends while it handles toGame waits for the next step at least.
    void step(double now) {
        time = now;
        updateConnection();
        deliver(toServer);
        deliver(toGame);
        // Frames that arrive in the meantime stay in the queue and are applied later.
        if (now < start || isOpponentAway) return;
        while (auto frame = queue.take()) lockstep.addFrame(std::move(*frame));
        const int lastHit = match.lastHit.tick;
        lockstep.update();
        // Counts one stroke at most per step, when the tick of the last hit has moved on.
        strokes += match.lastHit.tick > lastHit;
        if (match.isOver() && !isReported) report();
        if (const std::optional<ActType> act = bot.chooseInput(lockstep.getDelay(), lockstep.getOwnX()))
            sendInput(*act);
    }

    // Members are initialized in this order, and the lockstep and the bot need side and match.
    const StandSide side;
    VsMatch match;
    Lockstep lockstep;
    int winner = -1;  // reported by the room
    int strokes = 0;

private:
    using Message = std::function<void()>;
    struct Channel {
        std::deque<std::pair<double, Message>> messages;
        double last = 0;
    };

    void enqueue(Channel& channel, Message message) {
        if (conditions.isCut(time)) return;
        const double jitter = conditions.jitter * std::uniform_real_distribution<double>(0, 1)(random);
        // Jitter must not reorder messages: if one sent at 10 arrives at 10.12, one sent at 10.03
        // and due at 10.05 also arrives at 10.12. So deliver() can stop at the first message that
        // isn't due.
        channel.last = std::max(channel.last, time + conditions.delay + jitter);
        channel.messages.emplace_back(channel.last, std::move(message));
    }
    void send(Message message) { enqueue(toServer, std::move(message)); }
    void deliver(Channel& channel) {
        while (!channel.messages.empty() && channel.messages.front().first <= time) {
            const Message message = std::move(channel.messages.front().second);
            channel.messages.pop_front();
            message();
        }
    }

    void updateConnection() {
        if (conditions.isCut(time) == isCut) return;
        isCut = !isCut;
        toServer.messages.clear();  // messages in transit are lost
        toGame.messages.clear();
        // The room hears nothing of an undetected break until the device is back.
        if (isCut && !conditions.isDetected) return;
        room.setOnline(player, !isCut, time);
        if (isCut) return;
        room.sendState(player);
        // The request or its reply may have been lost in the break, and the queue must be free to
        // ask again.
        queue.cancelRequest();
        sendInput(bot.getHeldDirection());  // input sent in between is lost
    }

    void sendInput(ActType act) {
        C2SCmd buttons;
        buttons.host = side == LeftSide;
        buttons.frameCmdActs = {{lockstep.press(act), int(act)}};
        send([this, buttons] { EXPECT_TRUE(room.addInput(player, buttons)); });
    }

    void report() {
        isReported = true;
        // A device only claims its own victory: if the guest wins, the host reports 0 and the
        // guest 8.
        const int winId = match.lastPoint.winner == side ? player : 0;
        send([this, winId] { EXPECT_TRUE(room.report(player, winId, time)); });
    }

    void handle(const std::string& text) {
        const int64_t command = ajson::tryRead<Scmd>(text)->cmd;
        if (command == frameMessage) return queue.add(ajson::tryRead<S2CCmdRoot>(text)->data);
        if (command == historyMessage) return queue.addHistory(*ajson::tryRead<S2CHistoryRoot>(text));
        // Any other command is read as the state of the room. The left device looks at role 1 for
        // its opponent, the right one at role 0.
        const S2CRoomInfo info = ajson::tryRead<S2CCreateDeskRoot>(text)->data.roomInfo;
        isOpponentAway = info.roles[side == LeftSide ? 1 : 0].close;
        if (info.status == S2CRoomInfo::Over) {
            winner = info.winId;
        } else if (isReported) {
            report();  // the first report was lost
        }
    }

    VsBot bot;
    server::Room& room;
    const int player;
    const NetworkConditions conditions;
    std::mt19937& random;
    const double start;
    double time = 0;
    bool isCut = false, isOpponentAway = false, isReported = false;
    Channel toServer, toGame;
    FrameQueue queue;
};

class LockstepTest : public testing::Test {
protected:
    LockstepTest() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    }
};

}  // namespace

TEST_F(LockstepTest, DevicesStayInSyncOnBadNetworks) {
    int strokes = 0;
    for (int round = 0; round < 100; ++round) {
        SCOPED_TRACE("match " + std::to_string(round));
        // The number of the match is the seed, so a failed match can be repeated alone.
        std::mt19937 random{unsigned(round)};
        const auto between = [&random](double from, double to) {
            return std::uniform_real_distribution<double>(from, to)(random);
        };
        const auto drawConditions = [&] {
            NetworkConditions conditions{
                .delay = between(0.01, 0.2), .jitter = between(0, 0.15), .isDetected = random() % 2 == 0};
            // About half of the connections have no break.
            if (random() % 2) return conditions;
            conditions.breakStart = between(5, 60);
            conditions.breakEnd = conditions.breakStart + between(0.2, 10);
            return conditions;
        };

        Device* devices[2] = {};
        server::Room room(1, 0, {.mode = round % 10 ? 1 : 3}, [&](int player, const std::string& text) {
            // The devices need the room and are created after it, so messages from before that are
            // dropped.
            if (Device* const device = devices[player == hostId ? 0 : 1]) device->receive(text);
        });
        for (const int player : {hostId, guestId}) {
            S2CRoles role;
            role.id = player;
            room.enter(role);
        }
        Device host{room, hostId, drawConditions(), random, between(7, 9)};
        Device guest{room, guestId, drawConditions(), random, between(7, 9)};
        devices[0] = &host, devices[1] = &guest;
        room.begin(0);

        double now = 0;
        for (; now < 1200 && (host.winner < 0 || guest.winner < 0); now += Director::stepSeconds) {
            room.advance(now);
            host.step(now);
            guest.step(now);
        }
        ASSERT_LT(now, 1200) << "the match never ends";
        EXPECT_EQ(host.winner, guest.winner);
        EXPECT_EQ(host.winner, host.match.lastPoint.winner == LeftSide ? hostId : guestId);
        EXPECT_EQ(host.match.lastPoint, guest.match.lastPoint);
        const auto &ours = host.lockstep.getCheckSums().getSums(), &theirs = guest.lockstep.getCheckSums().getSums();
        // One device may be some frames ahead, so only the common part counts: 500 and 503 sums
        // match if the first 500 are equal.
        const auto [first, second] = std::ranges::mismatch(ours, theirs);
        ASSERT_TRUE(first == ours.end() || second == theirs.end())
            << "the checksums differ from frame " << first - ours.begin() + 1;
        strokes += host.strokes;
    }
    // Over 100 matches, this is an average of more than 20 strokes, counted on the host's device.
    EXPECT_GT(strokes, 2000) << "the bots must play real rallies";
}
