/*
 * Runs the matches between players: it ties connections to players, puts players into rooms, and
 * passes their messages on to those rooms. onMessage picks a handler by command number and
 * requires a login first, except for keep-alives and the login itself. poll has to be called
 * regularly, since it advances the rooms, finishes matches, looks for opponents and drops silent
 * players. Three maps have to agree: clients leads from connection to player, players from player
 * to connection and room number, and rooms from number to room. Matches are stored at their
 * beginning and end, so that a player who logs in later can still get the result.
 */
#include "server/matches/MatchServer.h"

#include <algorithm>

#include "NetSystem/NetModels/StoreKeys.h"
#include "kit/Clock.h"
#include "kit/Log.h"
#include "server/Friends.h"
#include "server/matches/Roles.h"

namespace server {

namespace {

// Games send a message every three seconds, unless they are in the background. The timeout is shorter in a match, which
// doesn't pause before a disconnected player is noticed.
constexpr double idleTimeout = 10, idleTimeoutInMatch = 5;
// A finished room is kept for 300 seconds, so that sendReplay can still find it.
constexpr double searchInterval = 0.1, secondsToKeepRoom = 300;
constexpr double invalidMessageCost = 0.02, roomCost = 0.05;  // seconds charged to the client
constexpr const char* keepAliveReply = R"({"cmd":802,"code":0})";

}  // namespace

// ---- Messages

template <class Root, auto run>
bool MatchServer::read(MatchServer& server, const Caller& caller, const std::string& text) {
    const auto root = ajson::tryRead<Root>(text);
    if (root) (server.*run)(caller, root->data);
    // False means that the text doesn't fit Root. A handler that dislikes the content penalises
    // the caller itself and still counts as run.
    return root.has_value();
}

// The root type decides how the text is parsed, and its data member has to match the second
// parameter of the handler beside it.
const std::map<int64_t, MatchServer::Command> MatchServer::commands = {
    {201, read<C2SCmdRoot, &MatchServer::relayInput>},      {203, read<C2SHistory, &MatchServer::sendHistory>},
    {205, read<C2SReplayRoot, &MatchServer::sendReplay>},   {801, read<C2SKeepAliveRoot, &MatchServer::keepAlive>},
    {901, read<C2SLoginRoot, &MatchServer::logIn>},         {1001, read<C2SCreateDeskRoot, &MatchServer::createRoom>},
    {1003, read<C2SJoinRoomRoot, &MatchServer::joinRoom>},  {1005, read<C2SLeaveRoomRoot, &MatchServer::leaveRoom>},
    {1009, read<C2SRoomListRoot, &MatchServer::listRooms>}, {1013, read<C2SStartGameRoot, &MatchServer::confirmReady>},
    {1015, read<C2SStopCmdRoot, &MatchServer::report>},     {1017, read<C2SStartMatchRoot, &MatchServer::search>},
};

void MatchServer::onMessage(int client, const std::string& text) {
    const auto known = clients.find(client);
    // Player 0 stands for a connection that hasn't logged in.
    const Caller caller{client, known == clients.end() ? 0 : known->second};
    const auto header = ajson::tryRead<Scmd>(text);
    // A message without a readable header counts as command 0, which isn't in the map, and so is
    // treated like an unknown one.
    const auto command = commands.find(header ? header->cmd : 0);
    if (command == commands.end()) return penalise(caller, "sent an unknown command");
    const bool needsLogin = command->first != C2SKeepAliveRoot().cmd && command->first != C2SLoginRoot().cmd;
    if (needsLogin && !caller.player) return network.disconnect(client);  // the game reconnects and signs in
    // Any known command shows that the player is there, even if its content turns out to be
    // unreadable. This comes before the handler, which may move the player out of the room.
    if (caller.player) {
        players[caller.player].lastActive = Clock::steady();
        players[caller.player].refundableFee = 0;
        if (Room* const room = roomOf(caller.player)) room->setOnline(caller.player, true, Clock::steady());
    }
    if (!command->second(*this, caller, text)) penalise(caller, "sent an unreadable message");
}

void MatchServer::penalise(const Caller& caller, const std::string& offence) {
    Log::warning("match server: player %d %s", caller.player, offence.c_str());
    network.charge(caller.client, invalidMessageCost);
}

void MatchServer::send(int player, const std::string& message) {
    // Uses find, because players[player] would add an entry for somebody who isn't here.
    const auto found = players.find(player);
    if (found != players.end()) network.send(found->second.client, message);
}

void MatchServer::keepAlive(const Caller& caller, const C2SKeepAliveData&) {
    // Goes to the connection and not through send, since a keep-alive is also answered before the
    // login, when there is no player to look up.
    network.send(caller.client, keepAliveReply);
}

bool MatchServer::hasSignedIn(int player, int client) const {
    // The table is temporary, so after a restart of the server players have to sign in again
    // before they can log in here. The address includes the connection's path, and both have to
    // match the sign-in.
    return world.db.scalar("SELECT 1 FROM present WHERE player = ? AND address = ?",
                           {player, network.addressOf(client) + network.pathOf(client)});
}

// A player who hasn't signed in at the game server yet is disconnected, and the game tries again.
void MatchServer::logIn(const Caller& caller, const C2SLoginData& data) {
    // Clamped, so that an id too large for an int can't wrap round to that of another player.
    const int player = numbers::clampTo<int>(data.id);
    if (!hasSignedIn(player, caller.client)) {
        network.send(caller.client,
                     ajson::write(S2CLoginDataRoot{.code = 1, .tip = "not signed in, or on another device"}));
        return network.disconnect(caller.client);
    }
    // The same connection changes to another player. The old player is released as if
    // disconnected, but the connection stays open.
    if (caller.player && caller.player != player) onDisconnect(caller.client);
    Player& self = players[player];
    // The newest connection wins. The old one is removed from clients before it is closed, so that
    // a later onDisconnect for it finds nothing and doesn't mark the player offline, who is now on
    // the new connection.
    if (self.client && self.client != caller.client) {
        clients.erase(self.client);
        network.disconnect(self.client);
        refundFee(player);
    }
    // Has to be set before the reply below, because send looks up the connection here.
    self.client = caller.client;
    self.lastActive = Clock::steady();
    clients[caller.client] = player;
    network.markSignedIn(caller.client);
    send(player, ajson::write(S2CLoginDataRoot()));

    // A player who returns to a room gets its current state; anyone else gets the result of a last
    // match that isn't settled yet.
    Room* const room = roomOf(player);
    if (!room) return sendLastMatch(player);
    room->setOnline(player, true, Clock::steady());
    room->sendState(player);
}

void MatchServer::onDisconnect(int client) {
    const auto known = clients.extract(client);
    // Nothing to do for a connection that never logged in, or that logIn has already replaced.
    if (!known) return;
    players[known.mapped()].client = 0;
    refundFee(known.mapped());
    markOffline(known.mapped());
}

// Called when a player's connection is closed or idle. A room in which the player waits for an invited friend stays
// open.
void MatchServer::markOffline(int player) {
    // removeInactive calls this again and again for a player who stays away, so repeating it
    // mustn't do harm.
    searches.erase(player);
    Room* const room = roomOf(player);
    if (!room) return;
    // In a match the player keeps the place, and the room is told about the absence.
    if (!room->isWaiting()) return room->setOnline(player, false, Clock::steady());
    if (!hasInvited(world, player, room->getInfo().deskNo)) leave(player);
}

// ---- Time

void MatchServer::poll() {
    const double now = Clock::steady();
    for (auto& [number, room] : rooms) {
        if (room->nextStep() > now) continue;
        room->advance(now);
        // finish leaves the room in the map, so this loop may go on. removeInactive erases it
        // later.
        if (room->isOver()) finish(*room);
    }
    if (now < nextSearch) return;
    nextSearch = now + searchInterval;
    findOpponents();
    removeInactive();
}

double MatchServer::secondsToNextStep() const {
    // At most a second, or until the next search if somebody is searching. With no search and a
    // room due in 0.05 seconds the result is 0.05; an overdue step gives 0 instead of a negative
    // time.
    double next = searches.empty() ? Clock::steady() + 1 : nextSearch;
    for (const auto& [number, room] : rooms) next = std::min(next, room->nextStep());
    return std::max(next - Clock::steady(), 0.0);
}

void MatchServer::removeInactive() {
    const double now = Clock::steady();
    std::erase_if(rooms, [now](const auto& room) {
        return room.second->isOver() && room.second->getEndTime() + secondsToKeepRoom < now;
    });
    // Collected first, because markOffline can close or finish a room, and that looks up its
    // players with players[...], which may insert entries during the loop.
    std::vector<int> idle;
    for (const auto& [player, self] : players) {
        const Room* const room = findRoom(self.room);
        // After six seconds of silence, a player in a match counts as idle, but one in a waiting
        // room or in none doesn't.
        const double timeout = room && !room->isWaiting() ? idleTimeoutInMatch : idleTimeout;
        if (!self.client || self.lastActive + timeout < now) idle.push_back(player);
    }
    for (const int player : idle) markOffline(player);
    // A player without a connection is remembered while the room exists, so that logIn can lead
    // back to it.
    std::erase_if(players, [this](const auto& each) { return !each.second.client && !findRoom(each.second.room); });
}

// ---- Rooms

Room* MatchServer::findRoom(int64_t number) {
    const auto found = rooms.find(number);
    return found == rooms.end() ? nullptr : found->second.get();
}

// Adds an entry if the player is unknown; removeInactive clears it away again.
Room* MatchServer::roomOf(int player) { return findRoom(players[player].room); }

// A match has a higher number than all before it, even if the server restarts after its clock was set back.
Room& MatchServer::openRoom(const C2SCreateDeskDeskOpts& options) {
    if (lastRoom == 0) lastRoom = world.db.scalar("SELECT max(room) FROM last_match");
    // Normally the current time. If the last number is 5000 and the clock still shows 5000, the
    // next is 5001; if the clock was set back to 900, it is 5001 as well. storeMatch relies on
    // this order.
    lastRoom = std::max<int64_t>(lastRoom + 1, world.now());
    const auto sendInside = [this, number = lastRoom](int player, const std::string& message) {
        // Drops the room's messages to a player who has left it, perhaps for another one.
        if (players[player].room == number) send(player, message);
    };
    return *(rooms[lastRoom] = std::make_unique<Room>(lastRoom, world.now(), options, sendInside));
}

void MatchServer::enter(Room& room, int player, const C2SLoginData& data) {
    // A player is in one room at a time, so the old one is left first. The new number is set
    // before room.enter, or messages sent by the room on entry would be dropped.
    leave(player);
    players[player].room = room.getInfo().deskNo;
    room.enter(roleOf(player, data));
}

// A waiting room closes when its creator leaves. A player who leaves during a match has lost it.
void MatchServer::leave(int player) {
    Room* const room = roomOf(player);
    // Reset before anything else, so that close and finish pass over this player and deal with
    // those who remain.
    players[player].room = 0;
    if (!room || room->isOver()) return;
    setPlaying(player, false);
    if (!room->isWaiting()) {
        // Winner 0 means that the player has lost.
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
        // The creator who is just leaving has been reset already and gets no message.
        if (players[player].room != room.getInfo().deskNo) continue;
        players[player].room = 0;
        send(player, ajson::write(S2CCreateDeskRoot()));
    }
    room.close(Clock::steady());
}

void MatchServer::begin(Room& room) {
    room.begin(Clock::steady());
    // Stored at the beginning too, so that sendLastMatch can find a match that a restart
    // interrupts.
    storeMatch(room);
}

void MatchServer::finish(Room& room) {
    storeMatch(room);
    for (const int player : room.players()) {
        Player& self = players[player];
        // Somebody who left early may be in another room by now, whose state mustn't be touched.
        if (self.room != room.getInfo().deskNo) continue;
        self.room = 0;
        setPlaying(player, false);
    }
}

// Stores the match as the last one of each of its players.
void MatchServer::storeMatch(const Room& room) {
    const S2CRoomInfo& info = room.getInfo();
    world.tryTransaction([&] {
        for (const int player : room.players()) {
            // Selecting from account writes nothing for a player without an account, where a plain
            // insert would break the foreign key and undo the other player's row. The last
            // condition lets the end of match 5000 replace its beginning, but not a row of match
            // 5001.
            world.write(
                "INSERT INTO last_match SELECT id, ?2, ?3 FROM account WHERE id = ?1 "
                "ON CONFLICT DO UPDATE SET room = excluded.room, info = excluded.info WHERE excluded.room >= room",
                {player, info.deskNo, ajson::write(info)});
        }
    });
}

// The winner of a match that a restart of the server has interrupted: nobody, unless the other player's game has
// settled it.
int64_t MatchServer::winnerOfInterruptedMatch(int player, const S2CRoomInfo& match) const {
    for (const S2CRoles& role : match.roles) {
        if (role.id == player) continue;
        // Stored values are JSON, and the room number is kept as a text: 5000 is compared as
        // "5000" with its quotes. Without a matching row, the result is noWinner.
        const SqliteRows settled = world.db.query(
            "SELECT winner.value FROM kept_value AS winner JOIN kept_value AS room USING (player) "
            "WHERE player = ?1 AND winner.key = ?2 AND room.key = ?3 AND room.value = json_quote(CAST(?4 AS TEXT))",
            {role.id, key::settledRoomWinner.name, key::settledRoom.name, match.deskNo});
        const int winner = settled.getInt(size_t(0), S2CRoomInfo::noWinner);
        return winner ? winner : player;  // a game that has lost stores 0
    }
    return S2CRoomInfo::noWinner;
}

// Sends the player's last match, unless it is settled: the game marks that in the message that pays the player.
void MatchServer::sendLastMatch(int player) {
    // A player who has no settled room yet passes too, since NOT IN an empty set is true.
    const SqliteRows row = world.db.query(
        "SELECT info FROM last_match WHERE player = ?1 AND json_quote(CAST(room AS TEXT)) NOT IN "
        "(SELECT value FROM kept_value WHERE player = ?1 AND key = ?2)",
        {player, key::settledRoom.name});
    auto last = ajson::tryRead<S2CRoomInfo>(row.getText(size_t(0)));
    if (!last) return;
    if (last->status != S2CRoomInfo::Over) {
        if (findRoom(last->deskNo)) return;  // the player has left it, and the other one still plays
        // Not over, yet its room is gone. Only this copy is changed, so the winner is worked out
        // again at the next login, when the other player's game may have settled the match.
        last->status = S2CRoomInfo::Over;
        last->winId = winnerOfInterruptedMatch(player, *last);
    }
    send(player, ajson::write(S2CCreateDeskRoot{.data = {*last}}));
}

void MatchServer::setPlaying(int player, bool isPlaying) {
    // In a transaction of its own; a refusal is ignored, and the match goes on.
    world.tryTransaction([&] { server::setPlaying(world, player, isPlaying); });
}

void MatchServer::createRoom(const Caller& caller, const C2SCreateDeskData& request) {
    if (!isPlausible(request.playerData)) return penalise(caller, "sent impossible player data");
    Room* const last = roomOf(caller.player);
    // A new room would close this one and make the friend's invitation useless.
    if (last && last->isWaiting() && hasInvited(world, caller.player, last->getInfo().deskNo)) {
        return last->sendState(caller.player);  // the player has only reconnected
    }
    network.charge(caller.client, roomCost);  // it stays in memory for a while
    enter(openRoom(request.DeskOpts), caller.player, request.playerData);
    // After enter, because leaving an earlier room marks the player as not playing.
    setPlaying(caller.player, true);
}

void MatchServer::joinRoom(const Caller& caller, const C2SJoinRoomData& request) {
    if (!isPlausible(request.playerData)) return penalise(caller, "sent impossible player data");
    const int64_t number = numbers::parseInteger(request.DeskNo);
    Room* const room = findRoom(number);
    const int creator = room ? int(room->getInfo().creator) : 0;
    // A private room needs an invitation by its creator to this player for this very room.
    const bool isInvited = room && (!room->isPrivate() || hasInvited(world, creator, number, caller.player));
    const auto refuse = [&](S2CCreateDeskRoot::Refusal code, const char* tip) {
        network.send(caller.client, ajson::write(S2CCreateDeskRoot{.code = code, .tip = tip}));
    };
    // Comes before the other checks, so that a player who repeats the request isn't told that the
    // room is full.
    if (room && room == roomOf(caller.player)) return room->sendState(caller.player);
    if (request.Version != C2SJoinRoomData().Version) return refuse(S2CCreateDeskRoot::OtherVersion, "other version");
    if (room && room->isOver()) {
        // The game doesn't show this refusal, but it shows a cancelled invitation.
        world.tryTransaction([&] { notifyInvitationCancelled(world, creator, caller.player); });
        return refuse(S2CCreateDeskRoot::RoomIsClosed, "the room is closed");
    }
    if (!isInvited) return refuse(S2CCreateDeskRoot::NoSuchRoom, "no such room");
    if (room->players().size() > 1) return refuse(S2CCreateDeskRoot::RoomIsFull, "the room is full");
    // The invitation is used up.
    world.tryTransaction([&] { removeInvitation(world, creator, caller.player); });
    searches.erase(caller.player);  // the player has found an opponent
    enter(*room, caller.player, request.playerData);
    setPlaying(caller.player, true);
}

// Doesn't end a match that has begun.
void MatchServer::leaveRoom(const Caller& caller, const C2SLeaveRoomData&) {
    const Room* const room = roomOf(caller.player);
    searches.erase(caller.player);
    if (room && (room->isWaiting() || room->isOver())) leave(caller.player);
    // Sent in any case, even if a running match keeps the player in the room.
    send(caller.player, ajson::write(S2CStartGameRoot{.cmd = 1006}));
}

void MatchServer::listRooms(const Caller& caller, const C2SRoomListData&) {
    S2CRoomListRoot reply;
    reply.data.onlinePlayerCnt = int(clients.size());
    for (const auto& [number, room] : rooms) {
        // A room with one player still has a place free; private ones are left out.
        if (room->isWaiting() && !room->isPrivate() && room->players().size() == 1) {
            reply.data.roomInfo.push_back(room->getInfo());
        }
    }
    send(caller.player, ajson::write(reply));
}

void MatchServer::confirmReady(const Caller& caller, const C2SStartGameData&) {
    send(caller.player, ajson::write(S2CStartGameRoot()));
    Room* const room = roomOf(caller.player);
    if (!room || !room->isWaiting()) return;
    room->setReady(caller.player);
    // The second confirmation begins the match, unless this player is still searching.
    if (room->areBothReady() && !searches.contains(caller.player)) begin(*room);
}

// ---- Matches

void MatchServer::relayInput(const Caller& caller, const C2SCmd& buttons) {
    Room* const room = roomOf(caller.player);
    // Input without a room is dropped without a penalty: it may have been on its way when finish
    // emptied the player's room.
    if (room && !room->addInput(caller.player, buttons)) penalise(caller, "sent invalid input, which is ignored");
}

void MatchServer::sendHistory(const Caller& caller, const C2SFrameId& from) {
    const Room* const room = roomOf(caller.player);
    send(caller.player, room ? room->history(from.frameId) : ajson::write(S2CHistoryRoot()));
}

void MatchServer::sendReplay(const Caller& caller, const C2SReplayData& request) {
    const Room* const room = findRoom(request.id);
    // Any finished match can be requested by number, not just the caller's. A room that closed
    // before a second player came has no replay.
    const bool isKept = room && room->isOver() && room->players().size() == 2;
    send(caller.player, isKept ? room->replay() : ajson::write(S2CReplayRoot{.code = 1}));
}

// The game reports again when it receives the room's final state. The player isn't in the room any more then.
void MatchServer::report(const Caller& caller, const C2SStopCmdData& request) {
    Room* const room = roomOf(caller.player);
    if (!room || room->isWaiting()) return;
    if (!room->report(caller.player, request.winId, Clock::steady())) {
        return penalise(caller, "reported another player as the winner");
    }
    // The reporting player is done, even if the room still waits for the other one.
    setPlaying(caller.player, false);
    if (room->isOver()) finish(*room);
}

}  // namespace server
