#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/MatchRooms.h"

namespace server {

// Two players who meet, play and part. Their games compute the match by themselves: the room gives both the same
// frames, twelve a second, with what each has pressed, and decides who has won by what they report.
//
// Times are those of Clock::steady().
class Room {
public:
    // Whatever the players of a room hear of it.
    using Tell = std::function<void(int player, const std::string& message)>;

    Room(int64_t number, int createdAt, const C2SCreateDeskDeskOpts& options, Tell tell);

    const S2CRoomInfo& getInfo() const { return info; }
    void setLeague(int league) { info.title = std::to_string(league); }
    bool isWaiting() const { return info.status == S2CRoomInfo::Waiting; }
    bool isOver() const { return info.status == S2CRoomInfo::Over; }
    bool isPrivate() const { return isForFriends; }
    double getEndTime() const { return endTime; }
    std::vector<int> players() const;

    // Before the match. Whoever enters has to say that he is ready, also when he has said so in another room.
    void enter(const S2CRoles& role);
    void leave(int player);
    void setReady(int player);
    bool areBothReady() const;
    void begin(double now);
    void close(double now);

    // During the match. False for what no game sends: it changes nothing.
    bool press(int player, C2SCmd buttons);
    bool report(int player, int winner, double now);
    // Whether he can be reached. While one can't be, the match stands still.
    void setHere(int player, bool isHere, double now);
    void advance(double now);
    // When there will be something to do.
    double nextStep() const;

    // All frames from this one on, as a message.
    std::string history(int64_t from) const;
    std::string replay() const;
    void tellState() const;
    void tellState(int player) const;

private:
    struct Seat {
        bool isHere = true, isOut = false;  // out is who has left a match that goes on
        std::optional<int> reported;
        double reportTime = 0;
        double timeAway = 0;  // until he last came back
        int pressed = 0;      // lately
        bool isThrough() const { return reported || isOut; }
    };

    const Seat* seatOf(int player) const;
    Seat* seatOf(int player) { return const_cast<Seat*>(std::as_const(*this).seatOf(player)); }
    int countAway() const;
    void sendFrame();
    std::string frame(int64_t id) const;
    std::string frames(int64_t from) const;
    double timeOf(int64_t frame) const { return paceStart + double(frame - paceFrame) / 12; }
    void showAway(Seat& seat, bool isAway, double now);
    int countReports() const;
    int winnerByReports() const;
    double decisionTime() const;
    void decide(double now);
    void end(int winner, double now);

    S2CRoomInfo info;
    std::vector<Seat> seats;  // in the order of the roles
    const bool isForFriends;
    const Tell tell;

    double beginTime = 0, endTime = 0, awaySince = 0;
    double paceStart = 0;  // frames are counted from here, so that none of them comes late because of another one
    int64_t paceFrame = 0, lastFrame = 0;
    std::map<int64_t, std::string> pressed;  // by frame; in most of them nobody does anything
};

}  // namespace server
