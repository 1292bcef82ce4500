#include <algorithm>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "kit/Clock.h"
#include "server/matches/MatchServer.h"
#include "server/matches/Roles.h"

// Matchmaking for the leagues. If no other player is found in time, the computer plays.
namespace server {

namespace {

constexpr double entranceSeconds = 3;  // the game's entrance animation, during which it isn't ready
constexpr double maxSearchSeconds = 5;
constexpr int computerSearchTime = 3;  // the search time that the games of new players send

}  // namespace

void MatchServer::search(const Caller& caller, const C2SStartMatchData& request) {
    if (!isPlausible(request.playerData)) return penalise(caller, "sent impossible player data");
    leave(caller.player);
    searches[caller.player] = {.request = request, .start = Clock::steady()};
}

void MatchServer::findOpponents() {
    const double now = Clock::steady();
    std::vector<int> waiting;
    for (const auto& [player, search] : searches) waiting.push_back(player);
    for (const int player : waiting) {
        const auto found = searches.find(player);
        if (found == searches.end()) continue;  // matched with an earlier one in this loop
        Search& search = found->second;
        Room* const room = findRoom(search.room);
        if (room && !room->isOver()) {
            if (now >= search.foundAt + entranceSeconds) startMatch(*room);
            continue;
        }
        const bool wantsComputer = search.request.searchTime == computerSearchTime;
        if (const int other = findOpponent(player, search)) {
            pairPlayers(player, other);
        } else if (now >= search.start + (wantsComputer ? entranceSeconds : maxSearchSeconds)) {
            endSearch(player, findComputer(search.request));
        }
    }
}

// Also false after some seconds, so that a player whose opponents never confirm the match gets a computer opponent.
bool MatchServer::acceptsPlayer(const Search& search) {
    const Room* const room = findRoom(search.room);
    return search.request.searchTime != computerSearchTime && (!room || room->isOver()) &&
           Clock::steady() < search.start + maxSearchSeconds;
}

int MatchServer::findOpponent(int player, const Search& search) {
    if (!acceptsPlayer(search)) return 0;
    const auto found = std::find_if(searches.begin(), searches.end(), [&](const auto& each) {
        const auto& [other, theirs] = each;
        return other != player && acceptsPlayer(theirs) && theirs.request.matchLvl == search.request.matchLvl &&
               theirs.request.Version == search.request.Version;
    });
    return found == searches.end() ? 0 : found->first;
}

// Opens a room for both. Their games read the players from it and report that they are ready.
void MatchServer::pairPlayers(int player, int other) {
    Room& room = openRoom({.goldNum = searches[player].request.goldNum, .isPrivateRoom = true});
    room.setLeague(searches[player].request.matchLvl);
    for (const int each : {player, other}) {
        Search& search = searches[each];
        search.room = room.getInfo().deskNo;
        search.foundAt = Clock::steady();
        enter(room, each, search.request.playerData);
    }
}

// A player who isn't ready by now is dropped, and the other one searches on.
void MatchServer::startMatch(Room& room) {
    const S2CRoomInfo info = room.getInfo();
    if (!room.areBothReady()) {
        for (const S2CRoles& role : info.roles) {
            if (!role.isReady) searches.erase(int(role.id));
        }
        return close(room);
    }
    for (const int each : {0, 1}) {
        endSearch(int(info.roles[each].id), {.matchType = S2CStartMatchData::Human, .role = info.roles[1 - each]});
        setPlaying(int(info.roles[each].id), true);
    }
    begin(room);
}

// Sends the opponent and takes the entry fee. The game updates its own copy of the balance.
void MatchServer::endSearch(int player, const S2CStartMatchData& found) {
    send(player, ajson::write(S2CStartMatchRoot{.data = found}));
    const int paid = -addCoins(player, -std::max(searches[player].request.goldNum, 0));
    searches.erase(player);
    // A match with another player needs no refund: after a reconnect the player gets back into it.
    if (found.matchType == S2CStartMatchData::Computer) players[player].refundableFee = paid;
}

// Returns the actual change, since a balance never falls below 0.
int MatchServer::addCoins(int player, int coins) {
    int change = 0;
    world.tryTransaction([&] {
        auto profile = world.get<NetModelSpace::BasicUserInfo>(player, "profile");
        const int before = profile.CoinsNum;
        profile.CoinsNum = numbers::clampTo<int>(std::max<int64_t>(int64_t(before) + coins, 0));
        change = profile.CoinsNum - before;
        world.set(player, "profile", profile);
    });
    return change;
}

// Refunds the fee if the player disconnects without another message: the game may not have received the opponent.
void MatchServer::refundFee(int player) {
    if (const int fee = std::exchange(players[player].refundableFee, 0)) addCoins(player, fee);
}

}  // namespace server
