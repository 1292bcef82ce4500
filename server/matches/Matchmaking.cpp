#include <algorithm>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "kit/Clock.h"
#include "server/matches/MatchServer.h"
#include "server/matches/Roles.h"

// The search for opponents in the leagues. It ends with a player, or with one of the computer's.
namespace server {

namespace {

constexpr double secondsOfEntrance = 3;  // the player's screen shows him coming in, and isn't ready before
constexpr double secondsForPlayers = 5;
constexpr int wantsComputer = 3;  // the search time that newcomers send

}  // namespace

void MatchServer::search(const Caller& caller, const C2SStartMatchData& asked) {
    if (!isPlausible(asked.playerData)) return complain(caller, "says of himself what can't be");
    leave(caller.player);
    searches[caller.player] = {.asked = asked, .start = Clock::steady()};
}

void MatchServer::findOpponents() {
    const double now = Clock::steady();
    std::vector<int> waiting;
    for (const auto& [player, search] : searches) waiting.push_back(player);
    for (const int player : waiting) {
        const auto found = searches.find(player);
        if (found == searches.end()) continue;  // he plays with one of those before him
        Search& search = found->second;
        Room* const room = findRoom(search.room);
        if (room && !room->isOver()) {
            if (now >= search.meeting + secondsOfEntrance) startMatch(*room);
            continue;
        }
        const bool isNewcomer = search.asked.searchTime == wantsComputer;
        if (const int other = findOpponent(player, search)) {
            bringTogether(player, other);
        } else if (now >= search.start + (isNewcomer ? secondsOfEntrance : secondsForPlayers)) {
            answerSearch(player, findComputer(search.asked));
        }
    }
}

// Not for ever: whoever meets nobody but players who don't answer gets one of the computer's.
bool MatchServer::wantsPlayer(const Search& search) {
    const Room* const room = findRoom(search.room);
    return search.asked.searchTime != wantsComputer && (!room || room->isOver()) &&
           Clock::steady() < search.start + secondsForPlayers;
}

int MatchServer::findOpponent(int player, const Search& search) {
    if (!wantsPlayer(search)) return 0;
    const auto found = std::find_if(searches.begin(), searches.end(), [&](const auto& each) {
        const auto& [other, theirs] = each;
        return other != player && wantsPlayer(theirs) && theirs.asked.matchLvl == search.asked.matchLvl &&
               theirs.asked.Version == search.asked.Version;
    });
    return found == searches.end() ? 0 : found->first;
}

// Both games fill in their players from the room, and say that they are ready.
void MatchServer::bringTogether(int player, int other) {
    Room& room = openRoom({.goldNum = searches[player].asked.goldNum, .isPrivateRoom = true});
    room.setLeague(searches[player].asked.matchLvl);
    for (const int each : {player, other}) {
        Search& search = searches[each];
        search.room = room.getInfo().deskNo;
        search.meeting = Clock::steady();
        enter(room, each, search.asked.playerData);
    }
}

// Who has not answered is gone, and the other one searches on.
void MatchServer::startMatch(Room& room) {
    const S2CRoomInfo info = room.getInfo();
    if (!room.areBothReady()) {
        for (const S2CRoles& role : info.roles) {
            if (!role.isReady) searches.erase(int(role.id));
        }
        return close(room);
    }
    for (const int each : {0, 1}) {
        answerSearch(int(info.roles[each].id), {.matchType = S2CStartMatchData::Human, .role = info.roles[1 - each]});
        showPlaying(int(info.roles[each].id), true);
    }
    begin(room);
}

// The match costs something; the game lowers its own copy of the balance.
void MatchServer::answerSearch(int player, const S2CStartMatchData& found) {
    tell(player, ajson::write(S2CStartMatchRoot{.data = found}));
    const int paid = -addCoins(player, -std::max(searches[player].asked.goldNum, 0));
    searches.erase(player);
    // To a match with another player he comes back, whatever he has heard.
    if (found.matchType == S2CStartMatchData::Computer) players[player].unheardFee = paid;
}

// Answers what has really come or gone: nobody has less than none.
int MatchServer::addCoins(int player, int coins) {
    int change = 0;
    world.tryChange([&] {
        auto profile = world.get<NetModelSpace::BasicUserInfo>(player, "profile");
        const int before = profile.CoinsNum;
        profile.CoinsNum = numbers::clampTo<int>(std::max<int64_t>(int64_t(before) + coins, 0));
        change = profile.CoinsNum - before;
        world.set(player, "profile", profile);
    });
    return change;
}

// Whoever is gone without another word has not heard of his opponent, and will search again.
void MatchServer::returnFee(int player) {
    if (const int fee = std::exchange(players[player].unheardFee, 0)) addCoins(player, fee);
}

}  // namespace server
