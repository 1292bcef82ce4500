/*
 * Plays the second side of a match by script. The constructor signs in at the game server, whose
 * reply gives the id, and then at the match server with that id. After that, requests only send;
 * their effects appear in the public fields when play() passes incoming messages to onMessage().
 * So a test must keep calling play() or playUntil() to see a result.
 */
#include "tests/server/Rival.h"

#include <chrono>

#include "kit/Clock.h"

namespace {

// Numbers of the match server's messages.
constexpr int64_t frameMessage = 202, historyMessage = 204, roomMessage = 1004, opponentMessage = 1018;

C2SLoginData dataOf(int id) {
    C2SLoginData data;
    data.Cid = 3;
    data.id = id;
    data.nick = std::to_string(id);
    data.equips = {{1, 1}, {1, 1}, {1, 1}, {1, 1}, {0, 0}};
    data.propertyData = {12, 31, 4};
    data.bodyColor = "white";
    data.hairColor = "black";
    return data;
}

// Unreadable text gives a default object instead of an error.
template <class Root> Root read(const std::string& text) { return ajson::tryRead<Root>(text).value_or(Root()); }

}  // namespace

Rival::Rival(GameServer& server, const std::string& name)
    : account(server), matchSocket(server, server.matchUrl(name)) {
    // The name also serves as the device, so rivals with different names don't share one.
    account.logIn(name, Player::LoginScreen, name);
    id = account.id;
    send(C2SLoginRoot{.data = dataOf(id)});
    playUntil([this] { return !received.empty(); });
}

void Rival::search(int league, int fee, int searchTime) {
    // Cleared before sending, so that a wait for hasOpponent can't end with the previous search's
    // result.
    hasOpponent = false;
    C2SStartMatchRoot message;
    message.data.matchLvl = league;
    message.data.goldNum = fee;
    message.data.searchTime = searchTime;
    message.data.playerData = dataOf(id);
    send(message);
}

void Rival::createRoom(bool isPrivate) {
    C2SCreateDeskRoot message;
    message.data.DeskOpts.isPrivateRoom = isPrivate;
    message.data.playerData = dataOf(id);
    send(message);
}

void Rival::joinRoom(int64_t number) {
    refusal = 0;
    C2SJoinRoomRoot message;
    message.data.DeskNo = std::to_string(number);
    message.data.playerData = dataOf(id);
    send(message);
}

void Rival::press(int act, int stamp) {
    C2SCmdRoot message;
    message.data.host = room.creator == id;
    message.data.acts = {act};
    message.data.frameCmdActs = {{stamp, act}};
    send(message);
}

void Rival::onMessage(const std::string& text) {
    const int64_t command = read<Scmd>(text).cmd;
    // Frames are left out of `received`, which lists the other commands.
    if (command == frameMessage) return frames.push_back(read<S2CCmdRoot>(text).data);
    received.push_back(command);
    if (command == historyMessage) {
        for (const S2CCmdData& frame : read<S2CHistoryRoot>(text).data.history) frames.push_back(frame);
    }
    if (command == opponentMessage) {
        opponent = read<S2CStartMatchRoot>(text).data;
        hasOpponent = true;
    }
    if (command != roomMessage) return;
    const auto state = read<S2CCreateDeskRoot>(text);
    refusal = int(state.code);
    // A refusal keeps the last known room.
    if (refusal) return;
    room = state.data.roomInfo;
    for (const S2CRoles& role : room.roles) {
        // Confirms only in a waiting room with two players, and only until the server shows this
        // one as ready.
        const bool isAsked = room.status == S2CRoomInfo::Waiting && room.roles.size() == 2;
        if (isAsked && role.id == id && !role.isReady && confirmsMatches) send(C2SStartGameRoot());
    }
}

void Rival::play() {
    for (const std::string& text : matchSocket.takeMessages(1)) onMessage(text);
    if (Clock::steady() < nextKeepAlive) return;
    send(C2SKeepAliveRoot());
    nextKeepAlive = Clock::steady() + 3;
}

bool Rival::playUntil(const std::function<bool()>& test) {
    const auto start = std::chrono::steady_clock::now();
    while (!test() && std::chrono::steady_clock::now() - start < std::chrono::seconds(2)) play();
    // Tests once more, since the last play() may have brought the awaited message just as time ran
    // out.
    return test();
}
