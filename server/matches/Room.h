#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/MatchRooms.h"

namespace server {

// A match between two players, in lockstep: each game simulates it, and the room sends both the same frames, twelve a
// second, with the input of both. The winner is decided by what they report.
//
// Times are those of Clock::steady().
class Room {
public:
    // Sends a message to a player in the room.
    using Tell = std::function<void(int player, const std::string& message)>;

    Room(int64_t number, int createdAt, const C2SCreateDeskDeskOpts& options, Tell tell);

    const S2CRoomInfo& getInfo() const { return info; }
    void setLeague(int league) { info.title = std::to_string(league); }
    bool isWaiting() const { return info.status == S2CRoomInfo::Waiting; }
    bool isOver() const { return info.status == S2CRoomInfo::Over; }
    bool isPrivate() const { return isForFriends; }
    double getEndTime() const { return endTime; }
    std::vector<int> players() const;

    // Before the match. When a player enters, both have to report again that they are ready.
    void enter(const S2CRoles& role);
    void leave(int player);
    void setReady(int player);
    bool areBothReady() const;
    void begin(double now);
    void close(double now);

    // During the match. False for input or a report that no game sends, which is ignored.
    bool press(int player, C2SCmd buttons);
    bool report(int player, int winner, double now);
    // Whether the player is connected. The match pauses while one of them isn't.
    void setOnline(int player, bool isOnline, double now);
    void advance(double now);
    // When `advance` has to be called next.
    double nextStep() const;

    // All frames from this one on, as a message.
    std::string history(int64_t from) const;
    std::string replay() const;
    void tellState() const;
    void tellState(int player) const;

private:
    struct Seat {
        bool isOnline = true, hasLeft = false;  // hasLeft: a match that goes on
        std::optional<int> reported;
        double reportTime = 0;
        double offlineTime = 0;  // in all, without the current absence
        int pressed = 0;         // recent input, for the limit
        bool isFinished() const { return reported || hasLeft; }
    };

    const Seat* seatOf(int player) const;
    Seat* seatOf(int player) { return const_cast<Seat*>(std::as_const(*this).seatOf(player)); }
    int countOffline() const;
    void sendFrame();
    std::string frame(int64_t id) const;
    std::string frames(int64_t from) const;
    double timeOf(int64_t frame) const { return paceStart + double(frame - paceFrame) / 12; }
    void showOffline(Seat& seat, bool isOffline, double now);
    int countReports() const;
    int winnerByReports() const;
    double decisionTime() const;
    void decide(double now);
    void end(int winner, double now);

    S2CRoomInfo info;
    std::vector<Seat> seats;  // in the order of the roles
    const bool isForFriends;
    const Tell tell;

    double beginTime = 0, endTime = 0, offlineSince = 0;
    double paceStart = 0;  // frames are timed from here, so that delays don't add up
    int64_t paceFrame = 0, lastFrame = 0;
    std::map<int64_t, std::string> pressed;  // input by frame; most frames have none
};

}  // namespace server
