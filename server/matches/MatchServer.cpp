#include "server/matches/MatchServer.h"

#include <algorithm>

#include "NetSystem/NetModels/StoreKeys.h"
#include "kit/Clock.h"
#include "kit/Log.h"
#include "server/Friends.h"
#include "server/matches/Roles.h"

namespace server {

namespace {

// Timeouts. Games send a message every three seconds, unless in the background. In a match each second costs points.
constexpr double idleTimeout = 10, idleTimeoutInMatch = 5;
constexpr double secondsBetweenLooks = 0.1, secondsToKeep = 300;
constexpr double invalidMessageCost = 0.02, roomCost = 0.05;  // seconds charged to the guest
constexpr const char* aliveReply = R"({"cmd":802,"code":0})";

}  // namespace

// ---- Messages

template <class Root, auto run>
bool MatchServer::read(MatchServer& server, const Caller& caller, const std::string& text) {
    const auto root = ajson::tryRead<Root>(text);
    if (root) (server.*run)(caller, root->data);
    return root.has_value();
}

const std::map<int64_t, MatchServer::Command> MatchServer::commands = {
    {201, read<C2SCmdRoot, &MatchServer::press>},           {203, read<C2SHistory, &MatchServer::tellHistory>},
    {205, read<C2SReplayRoot, &MatchServer::tellReplay>},   {801, read<C2SKeepAliveRoot, &MatchServer::keepAlive>},
    {901, read<C2SLoginRoot, &MatchServer::logIn>},         {1001, read<C2SCreateDeskRoot, &MatchServer::createRoom>},
    {1003, read<C2SJoinRoomRoot, &MatchServer::joinRoom>},  {1005, read<C2SLeaveRoomRoot, &MatchServer::leaveRoom>},
    {1009, read<C2SRoomListRoot, &MatchServer::listRooms>}, {1013, read<C2SStartGameRoot, &MatchServer::getReady>},
    {1015, read<C2SStopCmdRoot, &MatchServer::report>},     {1017, read<C2SStartMatchRoot, &MatchServer::search>},
};

void MatchServer::onMessage(int guest, const std::string& text) {
    const auto known = guests.find(guest);
    const Caller caller{guest, known == guests.end() ? 0 : known->second};
    const auto header = ajson::tryRead<Scmd>(text);
    const auto command = commands.find(header ? header->cmd : 0);
    if (command == commands.end()) return complain(caller, "says what is no request");
    if (!caller.player && command->first != 801 && command->first != 901)
        return network.hangUp(guest);  // it reconnects
    if (caller.player) {
        players[caller.player].lastActive = Clock::steady();
        players[caller.player].refundableFee = 0;
        if (Room* const room = roomOf(caller.player)) room->setOnline(caller.player, true, Clock::steady());
    }
    if (!command->second(*this, caller, text)) complain(caller, "says what can't be read");
}

void MatchServer::complain(const Caller& caller, const std::string& about) {
    Log::warning("match server: player %d %s", caller.player, about.c_str());
    network.charge(caller.guest, invalidMessageCost);
}

void MatchServer::tell(int player, const std::string& message) {
    const auto found = players.find(player);
    if (found != players.end()) network.send(found->second.guest, message);
}

void MatchServer::keepAlive(const Caller& caller, const C2SKeepAliveData&) { network.send(caller.guest, aliveReply); }

bool MatchServer::isSignedIn(int player, int guest) const {
    return world.db.scalar("SELECT 1 FROM present WHERE player = ? AND address = ?",
                           {player, network.addressOf(guest) + network.pathOf(guest)});
}

// A player who isn't signed in at the game server yet is disconnected, and the game tries again.
void MatchServer::logIn(const Caller& caller, const C2SLoginData& data) {
    const int player = numbers::clampTo<int>(data.id);
    if (!isSignedIn(player, caller.guest)) {
        network.send(caller.guest,
                     ajson::write(S2CLoginDataRoot{.code = 1, .tip = "not signed in, or on another device"}));
        return network.hangUp(caller.guest);
    }
    if (caller.player && caller.player != player) onLeave(caller.guest);
    Player& self = players[player];
    if (self.guest && self.guest != caller.guest) {
        guests.erase(self.guest);
        network.hangUp(self.guest);
        returnFee(player);
    }
    self.guest = caller.guest;
    self.lastActive = Clock::steady();
    guests[caller.guest] = player;
    network.markSignedIn(caller.guest);
    tell(player, ajson::write(S2CLoginDataRoot()));

    Room* const room = roomOf(player);
    if (!room) return tellLastMatch(player);
    room->setOnline(player, true, Clock::steady());
    room->tellState(player);
}

void MatchServer::onLeave(int guest) {
    const auto known = guests.extract(guest);
    if (!known) return;
    players[known.mapped()].guest = 0;
    returnFee(known.mapped());
    markOffline(known.mapped());
}

// Called when a player's connection is closed or silent. A room in which the player waits for an invited friend stays
// open.
void MatchServer::markOffline(int player) {
    searches.erase(player);
    Room* const room = roomOf(player);
    if (!room) return;
    if (!room->isWaiting()) return room->setOnline(player, false, Clock::steady());
    if (!hasInvited(world, player, room->getInfo().deskNo)) leave(player);
}

// ---- Time

void MatchServer::poll() {
    const double now = Clock::steady();
    for (auto& [number, room] : rooms) {
        if (room->nextStep() > now) continue;
        room->advance(now);
        if (room->isOver()) finish(*room);
    }
    if (now < nextLook) return;
    nextLook = now + secondsBetweenLooks;
    findOpponents();
    tidy();
}

double MatchServer::secondsToNextStep() const {
    double next = searches.empty() ? Clock::steady() + 1 : nextLook;
    for (const auto& [number, room] : rooms) next = std::min(next, room->nextStep());
    return std::max(next - Clock::steady(), 0.0);
}

void MatchServer::tidy() {
    const double now = Clock::steady();
    std::erase_if(rooms, [now](const auto& room) {
        return room.second->isOver() && room.second->getEndTime() + secondsToKeep < now;
    });
    std::vector<int> silent;
    for (const auto& [player, self] : players) {
        const Room* const room = findRoom(self.room);
        const double patience = room && !room->isWaiting() ? idleTimeoutInMatch : idleTimeout;
        if (!self.guest || self.lastActive + patience < now) silent.push_back(player);
    }
    for (const int player : silent) markOffline(player);
    std::erase_if(players, [this](const auto& each) { return !each.second.guest && !findRoom(each.second.room); });
}

// ---- Rooms

Room* MatchServer::findRoom(int64_t number) {
    const auto found = rooms.find(number);
    return found == rooms.end() ? nullptr : found->second.get();
}

Room* MatchServer::roomOf(int player) { return findRoom(players[player].room); }

// Room numbers only rise, even if the server restarts after its clock was set back.
Room& MatchServer::openRoom(const C2SCreateDeskDeskOpts& options) {
    if (lastRoom == 0) lastRoom = world.db.scalar("SELECT max(room) FROM last_match");
    lastRoom = std::max<int64_t>(lastRoom + 1, world.now());
    const auto tellInside = [this, number = lastRoom](int player, const std::string& message) {
        if (players[player].room == number) tell(player, message);
    };
    return *(rooms[lastRoom] = std::make_unique<Room>(lastRoom, world.now(), options, tellInside));
}

void MatchServer::enter(Room& room, int player, const C2SLoginData& data) {
    leave(player);
    players[player].room = room.getInfo().deskNo;
    room.enter(roleOf(player, data));
}

// A waiting room closes when its creator leaves. A player who leaves during a match has lost it.
void MatchServer::leave(int player) {
    Room* const room = roomOf(player);
    players[player].room = 0;
    if (!room || room->isOver()) return;
    showPlaying(player, false);
    if (!room->isWaiting()) {
        room->report(player, 0, Clock::steady());
    } else if (player == room->getInfo().creator) {
        close(*room);
    } else {
        room->leave(player);
    }
    if (room->isOver()) finish(*room);
}

void MatchServer::close(Room& room) {
    for (const int player : room.players()) {
        if (players[player].room != room.getInfo().deskNo) continue;
        players[player].room = 0;
        tell(player, ajson::write(S2CCreateDeskRoot()));
    }
    room.close(Clock::steady());
}

void MatchServer::begin(Room& room) {
    room.begin(Clock::steady());
    remember(room);
}

void MatchServer::finish(Room& room) {
    remember(room);
    for (const int player : room.players()) {
        Player& self = players[player];
        if (self.room != room.getInfo().deskNo) continue;
        self.room = 0;
        showPlaying(player, false);
    }
}

// Stores the match for each of its players, who still have to settle it.
void MatchServer::remember(const Room& room) {
    const S2CRoomInfo& info = room.getInfo();
    world.tryTransaction([&] {
        for (const int player : room.players()) {
            world.write(
                "INSERT INTO last_match SELECT id, ?2, ?3 FROM account WHERE id = ?1 "
                "ON CONFLICT DO UPDATE SET room = excluded.room, info = excluded.info WHERE excluded.room >= room",
                {player, info.deskNo, ajson::write(info)});
        }
    });
}

// The winner of a match cut off by a restart of the server: nobody, unless the other player's game has settled it.
int64_t MatchServer::winnerWithoutRoom(int player, const S2CRoomInfo& match) const {
    for (const S2CRoles& role : match.roles) {
        if (role.id == player) continue;
        const SqliteRows settled = world.db.query(
            "SELECT winner.value FROM kept_value AS winner JOIN kept_value AS room USING (player) "
            "WHERE player = ?1 AND winner.key = ?2 AND room.key = ?3 AND room.value = json_quote(CAST(?4 AS TEXT))",
            {role.id, key::settledRoomWinner.name, key::settledRoom.name, match.deskNo});
        const int winner = settled.getInt(size_t(0), S2CRoomInfo::nobody);
        return winner ? winner : player;  // a game that has lost stores 0
    }
    return S2CRoomInfo::nobody;
}

// Sends the player's last match, unless it is settled: the game marks that in the message that pays the player.
void MatchServer::tellLastMatch(int player) {
    const SqliteRows row = world.db.query(
        "SELECT info FROM last_match WHERE player = ?1 AND json_quote(CAST(room AS TEXT)) NOT IN "
        "(SELECT value FROM kept_value WHERE player = ?1 AND key = ?2)",
        {player, key::settledRoom.name});
    auto last = ajson::tryRead<S2CRoomInfo>(row.getText(size_t(0)));
    if (!last) return;
    if (last->status != S2CRoomInfo::Over) {
        if (findRoom(last->deskNo)) return;  // the player has left it, and the other one still plays
        last->status = S2CRoomInfo::Over;
        last->winId = winnerWithoutRoom(player, *last);
    }
    tell(player, ajson::write(S2CCreateDeskRoot{.data = {*last}}));
}

void MatchServer::showPlaying(int player, bool isPlaying) {
    world.tryTransaction([&] { server::showPlaying(world, player, isPlaying); });
}

void MatchServer::createRoom(const Caller& caller, const C2SCreateDeskData& asked) {
    if (!isPlausible(asked.playerData)) return complain(caller, "says of himself what can't be");
    Room* const last = roomOf(caller.player);
    if (last && last->isWaiting() && hasInvited(world, caller.player, last->getInfo().deskNo)) {
        return last->tellState(caller.player);  // the player has only reconnected
    }
    network.charge(caller.guest, roomCost);  // it stays in memory for a while
    enter(openRoom(asked.DeskOpts), caller.player, asked.playerData);
    showPlaying(caller.player, true);
}

void MatchServer::joinRoom(const Caller& caller, const C2SJoinRoomData& asked) {
    if (!isPlausible(asked.playerData)) return complain(caller, "says of himself what can't be");
    const int64_t number = numbers::wholeFromText(asked.DeskNo);
    Room* const room = findRoom(number);
    const int creator = room ? int(room->getInfo().creator) : 0;
    const bool isInvited = room && (!room->isPrivate() || hasInvited(world, creator, number, caller.player));
    const auto refuse = [&](S2CCreateDeskRoot::Refusal code, const char* tip) {
        network.send(caller.guest, ajson::write(S2CCreateDeskRoot{.code = code, .tip = tip}));
    };
    if (room && room == roomOf(caller.player)) return room->tellState(caller.player);
    if (asked.Version != C2SJoinRoomData().Version) return refuse(S2CCreateDeskRoot::OtherVersion, "other version");
    if (room && room->isOver()) {
        // The game doesn't show this refusal, but it shows a cancelled invitation.
        world.tryTransaction([&] { callOff(world, creator, caller.player); });
        return refuse(S2CCreateDeskRoot::RoomIsClosed, "the room is closed");
    }
    if (!isInvited) return refuse(S2CCreateDeskRoot::NoSuchRoom, "no such room");
    if (room->players().size() > 1) return refuse(S2CCreateDeskRoot::RoomIsFull, "the room is full");
    world.tryTransaction([&] { endInvitation(world, creator, caller.player); });
    searches.erase(caller.player);  // the player has found an opponent
    enter(*room, caller.player, asked.playerData);
    showPlaying(caller.player, true);
}

// Doesn't end a match that has begun.
void MatchServer::leaveRoom(const Caller& caller, const C2SLeaveRoomData&) {
    const Room* const room = roomOf(caller.player);
    searches.erase(caller.player);
    if (room && (room->isWaiting() || room->isOver())) leave(caller.player);
    tell(caller.player, ajson::write(S2CStartGameRoot{.cmd = 1006}));
}

void MatchServer::listRooms(const Caller& caller, const C2SRoomListData&) {
    S2CRoomListRoot reply;
    reply.data.onlinePlayerCnt = int(guests.size());
    for (const auto& [number, room] : rooms) {
        if (room->isWaiting() && !room->isPrivate() && room->players().size() == 1) {
            reply.data.roomInfo.push_back(room->getInfo());
        }
    }
    tell(caller.player, ajson::write(reply));
}

void MatchServer::getReady(const Caller& caller, const C2SStartGameData&) {
    tell(caller.player, ajson::write(S2CStartGameRoot()));
    Room* const room = roomOf(caller.player);
    if (!room || !room->isWaiting()) return;
    room->setReady(caller.player);
    if (room->areBothReady() && !searches.contains(caller.player)) begin(*room);
}

// ---- Matches

void MatchServer::press(const Caller& caller, const C2SCmd& buttons) {
    Room* const room = roomOf(caller.player);
    if (room && !room->press(caller.player, buttons)) complain(caller, "presses what no game has: nobody sees it");
}

void MatchServer::tellHistory(const Caller& caller, const C2SFrameId& from) {
    const Room* const room = roomOf(caller.player);
    tell(caller.player, room ? room->history(from.frameId) : ajson::write(S2CHistoryRoot()));
}

void MatchServer::tellReplay(const Caller& caller, const C2SReplayData& asked) {
    const Room* const room = findRoom(asked.id);
    const bool isKept = room && room->isOver() && room->players().size() == 2;
    tell(caller.player, isKept ? room->replay() : ajson::write(S2CReplayRoot{.code = 1}));
}

// The game reports again when it hears of the end: by then the player is in no room.
void MatchServer::report(const Caller& caller, const C2SStopCmdData& asked) {
    Room* const room = roomOf(caller.player);
    if (!room || room->isWaiting()) return;
    if (!room->report(caller.player, asked.winId, Clock::steady())) {
        return complain(caller, "reports a winner that isn't he");
    }
    showPlaying(caller.player, false);
    if (room->isOver()) finish(*room);
}

}  // namespace server
