#pragma once

#include <map>
#include <memory>
#include <string>

#include "NetSystem/NetModels/MatchRooms.h"
#include "server/Network.h"
#include "server/World.h"
#include "server/matches/Room.h"

namespace server {

// Rooms, matchmaking for the leagues, and relaying input in matches, on a port of its own. Players are accepted if they
// have signed in at the game server from the same address and device.
class MatchServer : public Network::SocketHandler {
public:
    MatchServer(World& world, Network& network) : world(world), network(network) {}

    void poll();
    double secondsToNextStep() const;
    void disconnect(int player) { network.disconnect(players[player].client); }

private:
    // Kept while the player is connected or in a room.
    struct Player {
        int client = 0;  // 0: not connected
        double lastActive = 0;
        int64_t room = 0;
        int refundableFee = 0;  // refunded if the player disconnects before the next message
    };
    // A player's search for an opponent.
    struct Search {
        C2SStartMatchData request;
        double start = 0;
        int64_t room = 0;    // shared with the opponent that was found
        double foundAt = 0;  // when the room was opened
    };
    // The sender of a message.
    struct Caller {
        int client, player;  // player 0: not signed in
    };
    using Command = bool (*)(MatchServer&, const Caller&, const std::string& text);
    template <class Root, auto run>
    static bool read(MatchServer& server, const Caller& caller, const std::string& text);
    static const std::map<int64_t, Command> commands;

    void onMessage(int client, const std::string& text) override;
    void onDisconnect(int client) override;

    // Handlers of messages.
    void keepAlive(const Caller& caller, const C2SKeepAliveData&);
    void logIn(const Caller& caller, const C2SLoginData& data);
    void createRoom(const Caller& caller, const C2SCreateDeskData& request);
    void joinRoom(const Caller& caller, const C2SJoinRoomData& request);
    void leaveRoom(const Caller& caller, const C2SLeaveRoomData&);
    void listRooms(const Caller& caller, const C2SRoomListData&);
    void confirmReady(const Caller& caller, const C2SStartGameData&);
    void relayInput(const Caller& caller, const C2SCmd& buttons);
    void sendHistory(const Caller& caller, const C2SFrameId& from);
    void sendReplay(const Caller& caller, const C2SReplayData& request);
    void report(const Caller& caller, const C2SStopCmdData& request);
    void search(const Caller& caller, const C2SStartMatchData& request);

    void send(int player, const std::string& message);
    void penalise(const Caller& caller, const std::string& offence);
    bool hasSignedIn(int player, int client) const;
    void markOffline(int player);
    void removeInactive();

    Room* findRoom(int64_t number);
    Room* roomOf(int player);
    Room& openRoom(const C2SCreateDeskDeskOpts& options);
    void enter(Room& room, int player, const C2SLoginData& data);
    void leave(int player);
    void close(Room& room);
    void begin(Room& room);
    void finish(Room& room);
    void storeMatch(const Room& room);
    int64_t winnerOfInterruptedMatch(int player, const S2CRoomInfo& match) const;
    void sendLastMatch(int player);
    void setPlaying(int player, bool isPlaying);

    void findOpponents();
    bool acceptsPlayer(const Search& search);
    int findOpponent(int player, const Search& search);
    void pairPlayers(int player, int other);
    void startMatch(Room& room);
    void endSearch(int player, const S2CStartMatchData& found);
    int addCoins(int player, int coins);
    void refundFee(int player);

    World& world;
    Network& network;
    std::map<int, int> clients;  // player by client
    std::map<int, Player> players;
    std::map<int64_t, std::unique_ptr<Room>> rooms;  // finished ones are kept for a while
    std::map<int, Search> searches;                  // by player
    int64_t lastRoom = 0;
    double nextSearch = 0;
};

}  // namespace server
