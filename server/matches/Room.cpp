/*
 * Runs one match through the states Waiting, Starting, Running and Over. The room has no timer:
 * its owner passes in the time and calls advance() when nextStep() says so. Input is collected
 * under the next frame's number and goes out with that frame, while reports and absences move the
 * decisionTime() at which decide() ends the match. Seats and roles are parallel vectors, so both
 * must change together.
 */
#include "server/matches/Room.h"

#include <algorithm>
#include <limits>

#include "kit/Log.h"

namespace server {

namespace {

constexpr double secondsUntilRunning = 1;  // before that, the games show both players as ready
constexpr double secondsUntilFrames = 7;   // by then, the slower game has usually opened its match
constexpr double reportTimeout = 30;
// When one player is disconnected, the other one can claim the match after a while; when both are, it ends.
constexpr double secondsUntilClaim = 14, reconnectTimeout = 120;
constexpr double maxOfflineTime = 60;  // total of a player, who could disconnect repeatedly to avoid a defeat
// At twelve frames a second, this allows 36 buttons a second in the long run, and 100 in a burst.
constexpr int maxRecentInput = 100, inputPerFrame = 3;  // delayed input arrives all at once after a bad connection
constexpr int firstButton = -1, lastButton = 17;
// Infinity lets std::min pick the other time, and keeps `now < decisionTime()` true.
constexpr double never = std::numeric_limits<double>::infinity();

bool isButton(const FrameCmd& command) { return command.actType >= firstButton && command.actType <= lastButton; }

}  // namespace

Room::Room(int64_t number, int createdAt, const C2SCreateDeskDeskOpts& options, Send send)
    : isPrivateRoom(options.isPrivateRoom), send(std::move(send)) {
    info.deskNo = number;
    info.createdAt = createdAt;
    info.mode = options.mode == 1 ? 1 : 3;
    info.round = 5;
    info.goldNum = std::max(options.goldNum, 0);
    info.status = S2CRoomInfo::Waiting;
}

std::vector<int> Room::players() const {
    std::vector<int> players;
    for (const S2CRoles& role : info.roles) players.push_back(int(role.id));
    return players;
}

// Null for a player who isn't in the room. The pointer is into a vector, so don't keep it across
// enter(), leave() or close().
const Room::Seat* Room::seatOf(int player) const {
    for (size_t i = 0; i < seats.size(); ++i) {
        if (info.roles[i].id == player) return &seats[i];
    }
    return nullptr;
}

void Room::sendState(int player) const { send(player, ajson::write(S2CCreateDeskRoot{.data = {info}})); }

void Room::sendState() const {
    for (const int player : players()) sendState(player);
}

// ---- Before the match

void Room::enter(const S2CRoles& role) {
    if (info.roles.empty()) info.creator = role.id;
    info.roles.push_back(role);
    seats.emplace_back();
    for (S2CRoles& each : info.roles) each.isReady = false;
    sendState();
}

void Room::leave(int player) {
    for (size_t i = 0; i < seats.size(); ++i) {
        if (info.roles[i].id != player) continue;
        info.roles.erase(info.roles.begin() + int(i));
        seats.erase(seats.begin() + int(i));
        return sendState();
    }
}

void Room::setReady(int player) {
    for (S2CRoles& role : info.roles) {
        if (role.id == player) role.isReady = true;
    }
}

bool Room::areBothReady() const { return info.roles.size() == 2 && info.roles[0].isReady && info.roles[1].isReady; }

// Ends the room without a winner or a message, unlike end(), which keeps the roles for the final
// state and the replay.
void Room::close(double now) {
    info.status = S2CRoomInfo::Over;
    info.roles.clear();
    seats.clear();
    endTime = now;
}

void Room::begin(double now) {
    info.status = S2CRoomInfo::Starting;
    beginTime = now;
    // As paceFrame is still 0, frame 1 is due a twelfth of a second after this.
    paceStart = now + secondsUntilFrames;
    sendState();
}

// ---- Frames

int Room::countOffline() const {
    // Someone who has reported doesn't hold up the match by disconnecting. A player marked as
    // having left stays offline and keeps counting until the end.
    return int(
        std::count_if(seats.begin(), seats.end(), [](const Seat& seat) { return !seat.isOnline && !seat.reported; }));
}

// Relays nothing but the input of the player's own buttons.
bool Room::addInput(int player, C2SCmd buttons) {
    Seat* const seat = seatOf(player);
    if (!seat || info.status != S2CRoomInfo::Running || seat->isFinished()) return true;  // too late
    const auto& acts = buttons.frameCmdActs;
    const int count = int(std::max(acts.size(), buttons.acts.size()));
    if (count == 0) return true;  // only a log
    // With 98 recent buttons, a message with 3 more is refused as a whole and leaves the count and
    // the input unchanged.
    if (seat->recentInput + count > maxRecentInput || !std::all_of(acts.begin(), acts.end(), isButton)) return false;
    seat->recentInput += count;
    buttons.host = player == info.creator;
    buttons.checkSumDatas.clear();
    buttons.keyLogs.clear();
    // lastFrame has already been sent, so input goes into the one after it. The commas let frame()
    // put the text straight into a JSON array.
    std::string& all = input[lastFrame + 1];
    all += (all.empty() ? "" : ",") + ajson::write(buttons);
    return true;
}

std::string Room::frame(int64_t id) const {
    const auto found = input.find(id);
    return "{\"frameId\":" + std::to_string(id) + ",\"cmdVec\":[" + (found == input.end() ? "" : found->second) + "]}";
}

void Room::sendFrame() {
    const std::string message = "{\"cmd\":202,\"data\":" + frame(++lastFrame) + "}";
    for (size_t i = 0; i < seats.size(); ++i) {
        seats[i].recentInput = std::max(seats[i].recentInput - inputPerFrame, 0);
        send(int(info.roles[i].id), message);
    }
}

std::string Room::frames(int64_t from) const {
    std::string all;
    // Frames are numbered from 1. A start beyond lastFrame gives an empty list, and input still
    // being collected is left out.
    for (int64_t id = std::max<int64_t>(from, 1); id <= lastFrame; ++id) all += (all.empty() ? "" : ",") + frame(id);
    return "[" + all + "]";
}

std::string Room::history(int64_t from) const {
    return "{\"cmd\":204,\"code\":0,\"data\":{\"history\":" + frames(from) + "}}";
}

std::string Room::replay() const {
    return "{\"cmd\":206,\"code\":0,\"data\":{\"history\":" + frames(1) + ",\"roomInfo\":" + ajson::write(info) + "}}";
}

double Room::nextStep() const {
    if (info.status == S2CRoomInfo::Starting) return beginTime + secondsUntilRunning;
    if (info.status != S2CRoomInfo::Running) return never;
    return std::min(decisionTime(), countOffline() ? never : timeOf(lastFrame + 1));
}

void Room::advance(double now) {
    if (info.status == S2CRoomInfo::Starting && now >= beginTime + secondsUntilRunning) {
        info.status = S2CRoomInfo::Running;
        sendState();
    }
    // The loop catches up after a late call: 0.2 seconds after a frame was due, it sends three. A
    // pause stops it, but decide() still runs, since absences have deadlines too.
    if (info.status != S2CRoomInfo::Running) return;
    while (!countOffline() && timeOf(lastFrame + 1) <= now) sendFrame();
    decide(now);
}

// ---- Connections

// A player who has reported the result may disconnect.
void Room::setOnline(int player, bool isOnline, double now) {
    Seat* const seat = seatOf(player);
    // Ignoring a repeated state keeps an absence from being restarted or added twice.
    if (!seat || seat->hasLeft || seat->isOnline == isOnline) return;
    // The current absence isn't in the total yet. A player with 50 seconds who returns after 40
    // more is let in with 90, and is refused the next time.
    if (isOnline && seat->offlineTime > maxOfflineTime) {
        seat->hasLeft = true;
        return;
    }
    seat->isOnline = isOnline;
    if (!isWaiting() && !isOver() && !seat->reported) setSeatOffline(*seat, !isOnline, now);
}

void Room::setSeatOffline(Seat& seat, bool isOffline, double now) {
    seat.isOnline = !isOffline;
    // The index comes from the address, so `seat` must be an element of `seats`, not a copy.
    info.roles[size_t(&seat - seats.data())].close = isOffline;
    if (isOffline) {
        offlineSince = now;
    } else {
        seat.offlineTime += now - offlineSince;
    }
    // Timing restarts at the last frame sent; otherwise a pause of 10 seconds would be followed by
    // 120 frames at once. The maximum keeps the initial delay if the pause ended before it was
    // over.
    if (!countOffline()) {
        paceStart = std::max(paceStart, now);
        paceFrame = lastFrame;
    }
    if (info.status == S2CRoomInfo::Running) sendState();
}

// ---- Result

bool Room::report(int player, int winner, double now) {
    Seat* const seat = seatOf(player);
    if (!seat || isWaiting() || isOver() || seat->isFinished()) return true;  // reported before
    if (winner != 0 && winner != player) return false;
    // A defeat is stored as 0, which still counts as a report: test the optional itself, not its
    // value.
    seat->reported = winner;
    seat->reportTime = now;
    decide(now);
    return true;
}

int Room::countReports() const {
    return int(std::count_if(seats.begin(), seats.end(), [](const Seat& seat) { return seat.reported; }));
}

// For players 7 and 9, a lone defeat reported by 9 makes 7 the winner. Two defeats, or no report,
// give 0: no winner.
int Room::winnerByReports() const {
    const int first = seats[0].reported.value_or(0), second = seats[1].reported.value_or(0);
    if (first && second) Log::warning("players %d and %d both report a win of the same match", first, second);
    if (first || second) return first ? first : second;  // if both report a win, the creator's report counts
    if (countReports() != 1) return 0;
    return int(info.roles[seats[0].reported ? 1 : 0].id);
}

// The order of the tests matters. Two reports decide at once, whoever is connected. With one
// player away and no report, the match just waits; a win claimed 10 seconds into the absence takes
// effect at 14.
double Room::decisionTime() const {
    const int away = countOffline(), reports = countReports();
    if (reports == 2) return 0;
    if (away == 2) return offlineSince + reconnectTimeout;
    if (reports == 0) return never;
    return away ? offlineSince + secondsUntilClaim : std::max(seats[0].reportTime, seats[1].reportTime) + reportTimeout;
}

void Room::decide(double now) {
    if (now < decisionTime()) return;
    const bool isDoubtful = countReports() == 1 && !countOffline();
    // Without reports this is the second seat, whose empty report isn't read because `isDoubtful`
    // is false.
    Seat& seat = seats[0].reported ? seats[0] : seats[1];
    if (!isDoubtful || *seat.reported == 0) return end(winnerByReports(), now);
    // By now the slower game has finished the last rally. If it still plays, the reported win is false, and the player
    // who reported it counts as having left.
    Log::warning("player %d reports a win in a match that the other player still plays", *seat.reported);
    // Must come before setSeatOffline(), as a seat with a report doesn't count as offline and the
    // match wouldn't pause. If the win was reported at 100, the seat is dropped at 130, and the
    // other player's own report can decide from 144 on.
    seat.reported.reset();
    seat.hasLeft = true;
    setSeatOffline(seat, true, now);
}

void Room::end(int winner, double now) {
    info.status = S2CRoomInfo::Over;
    info.winId = winner;
    endTime = now;
    sendState();
}

}  // namespace server
