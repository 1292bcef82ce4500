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
// second, with the input of both. Each game reports the result, and the room decides on the winner.
//
// Times are those of Clock::steady(), except `createdAt`, which is in seconds since 1970.
class Room {
public:
    // Sends a message to a player in the room.
    using Send = std::function<void(int player, const std::string& message)>;

    Room(int64_t number, int createdAt, const C2SCreateDeskDeskOpts& options, Send send);

    const S2CRoomInfo& getInfo() const { return info; }
    void setLeague(int league) { info.title = std::to_string(league); }
    bool isWaiting() const { return info.status == S2CRoomInfo::Waiting; }
    bool isOver() const { return info.status == S2CRoomInfo::Over; }
    bool isPrivate() const { return isPrivateRoom; }
    double getEndTime() const { return endTime; }
    std::vector<int> players() const;

    // Before the match. When a player enters, both have to report again that they are ready.
    void enter(const S2CRoles& role);
    void leave(int player);
    void setReady(int player);
    bool areBothReady() const;
    void begin(double now);
    void close(double now);

    // During the match. Input that no game sends is ignored, and returns false.
    bool addInput(int player, C2SCmd buttons);
    // The result that a player's game reports: the player's id, or 0 after a defeat. False for any other id, which is
    // ignored.
    bool report(int player, int winner, double now);
    // The match pauses while a player is offline.
    void setOnline(int player, bool isOnline, double now);
    void advance(double now);
    // When `advance` has to be called next.
    double nextStep() const;

    std::string history(int64_t from) const;  // a message with all frames from this one on
    std::string replay() const;               // a message with all frames and the room's state
    void sendState() const;
    void sendState(int player) const;

private:
    struct Seat {
        bool isOnline = true, hasLeft = false;  // hasLeft: permanently, during the match
        std::optional<int> reported;            // winner; 0 if the player has lost
        double reportTime = 0;
        double offlineTime = 0;  // total, without the current absence
        int recentInput = 0;     // number of buttons pressed, less what the limit allows for each frame
        bool isFinished() const { return reported || hasLeft; }
    };

    const Seat* seatOf(int player) const;
    Seat* seatOf(int player) { return const_cast<Seat*>(std::as_const(*this).seatOf(player)); }
    int countOffline() const;
    void sendFrame();
    std::string frame(int64_t id) const;
    std::string frames(int64_t from) const;
    double timeOf(int64_t frame) const { return paceStart + double(frame - paceFrame) / 12; }
    void setSeatOffline(Seat& seat, bool isOffline, double now);
    int countReports() const;
    int winnerByReports() const;
    double decisionTime() const;
    void decide(double now);
    void end(int winner, double now);

    S2CRoomInfo info;
    std::vector<Seat> seats;   // in the order of the roles
    const bool isPrivateRoom;  // not in the list of rooms; only invited players may join
    const Send send;

    double beginTime = 0, endTime = 0, offlineSince = 0;
    double paceStart = 0;  // time of paceFrame, from which later frames are timed, so that delays don't add up
    int64_t paceFrame = 0, lastFrame = 0;
    std::map<int64_t, std::string> input;  // by frame; most frames have none
};

}  // namespace server
