#pragma once

#include <map>
#include <memory>
#include <string>

#include "NetSystem/NetModels/MatchRooms.h"
#include "server/Network.h"
#include "server/World.h"
#include "server/matches/Room.h"

namespace server {

// The match server: rooms, matchmaking for the leagues, and relaying input in matches. It has a port of its own.
// Players are accepted there if they are signed in at the game server from the same address.
class MatchServer : public Network::SocketHandler {
public:
    MatchServer(World& world, Network& network) : world(world), network(network) {}

    void poll();
    double secondsToNextStep() const;
    void hangUp(int player) { network.hangUp(players[player].guest); }

private:
    // A player who is connected, or was lately.
    struct Player {
        int guest = 0;  // 0: not connected
        double lastActive = 0;
        int64_t room = 0;
        int refundableFee = 0;  // refunded if the player disconnects before hearing of the opponent
    };
    // A player who searches for an opponent.
    struct Search {
        C2SStartMatchData asked;
        double start = 0;
        int64_t room = 0;  // with the opponent that was found
        double meeting = 0;
    };
    struct Caller {
        int guest, player;  // player 0: not signed in
    };
    using Command = bool (*)(MatchServer&, const Caller&, const std::string& text);
    template <class Root, auto run>
    static bool read(MatchServer& server, const Caller& caller, const std::string& text);
    static const std::map<int64_t, Command> commands;

    void onMessage(int guest, const std::string& text) override;
    void onLeave(int guest) override;

    // The players' requests.
    void keepAlive(const Caller& caller, const C2SKeepAliveData&);
    void logIn(const Caller& caller, const C2SLoginData& data);
    void createRoom(const Caller& caller, const C2SCreateDeskData& asked);
    void joinRoom(const Caller& caller, const C2SJoinRoomData& asked);
    void leaveRoom(const Caller& caller, const C2SLeaveRoomData&);
    void listRooms(const Caller& caller, const C2SRoomListData&);
    void getReady(const Caller& caller, const C2SStartGameData&);
    void press(const Caller& caller, const C2SCmd& buttons);
    void tellHistory(const Caller& caller, const C2SFrameId& from);
    void tellReplay(const Caller& caller, const C2SReplayData& asked);
    void report(const Caller& caller, const C2SStopCmdData& asked);
    void search(const Caller& caller, const C2SStartMatchData& asked);

    void tell(int player, const std::string& message);
    void complain(const Caller& caller, const std::string& about);
    bool isSignedIn(int player, int guest) const;
    void markOffline(int player);
    void tidy();

    Room* findRoom(int64_t number);
    Room* roomOf(int player);
    Room& openRoom(const C2SCreateDeskDeskOpts& options);
    void enter(Room& room, int player, const C2SLoginData& data);
    void leave(int player);
    void close(Room& room);
    void begin(Room& room);
    void finish(Room& room);
    void remember(const Room& room);
    int64_t winnerWithoutRoom(int player, const S2CRoomInfo& match) const;
    void tellLastMatch(int player);
    void showPlaying(int player, bool isPlaying);

    void findOpponents();
    bool wantsPlayer(const Search& search);
    int findOpponent(int player, const Search& search);
    void pairPlayers(int player, int other);
    void startMatch(Room& room);
    void answerSearch(int player, const S2CStartMatchData& found);
    int addCoins(int player, int coins);
    void returnFee(int player);

    World& world;
    Network& network;
    std::map<int, int> guests;  // player by guest
    std::map<int, Player> players;
    std::map<int64_t, std::unique_ptr<Room>> rooms;  // finished ones are kept for a while
    std::map<int, Search> searches;                  // by player
    int64_t lastRoom = 0;
    double nextLook = 0;
};

}  // namespace server
