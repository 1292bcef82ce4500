/*
 * Keeps the session's leaderboards, the data of the player's group, a pending rank change and the
 * season summary, and tells the screens by events what has changed. Fetched lists land in store();
 * a group reply passes through storeGroup() first, so that season, level, bonuses and chest
 * pictures are new before the list event fires. Pushed messages enter through the two listeners. A
 * pushed rank waits in `newest` until useNewestNetRankInfo() applies it or a fetched group
 * replaces it. Ranks count from 0, and rows with a negative rank are separators.
 */
#include "social/NetRankDataMgr.h"

#include <algorithm>
#include <iterator>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/ContinousListenManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/senders/SocketSendMsgUtils_NetRankSystem.h"
#include "core/Session.h"
#include "core/texts_generated.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Events.h"

using namespace NetModelSpace;

namespace {

constexpr int highestLevel = 9;
// Indexed by rank: the first three ranks have their own chest, and the last entry serves the ranks
// below them.
constexpr int chests[] = {205, 204, 203, 202};

int indexWhere(const std::vector<NetRankInfo>& rows, int NetRankInfo::*member, int value) {
    const auto row = std::ranges::find(rows, value, member);
    return row == rows.end() ? -1 : int(row - rows.begin());
}

int playerId() { return NetDataCenter::getInstance()->getUserId(); }

// The manager is looked up when a message arrives, not when this static object is built, so the
// entry reaches the manager of the current session.
const ContinousListenManager::Listener<NetRankInfo> rankChanges("2021", [](NetRankInfo& entry) {
    NetRankDataMgr::getInstance()->setNewestNetRankInfo(entry);
});
const ContinousListenManager::Listener<NetRankSummary> summaries("2022", [](NetRankSummary& summary) {
    NetRankDataMgr::getInstance()->setNetRankSummary(summary);
});

}  // namespace

// ---- A list

int NetRankListData::getIndexOf(int guestId) const { return indexWhere(rows, &NetRankInfo::guestId, guestId); }
int NetRankListData::getIndexByRank(int rank) const { return indexWhere(rows, &NetRankInfo::netRank, rank); }

// Works on pointers to the player rows only, so separators keep their places. With ranks 0, 1,
// separator, 2, a move from 2 to 0 swaps the last player with rank 1, then with rank 0, and the
// separator stays third.
void NetRankListData::move(const NetRankInfo& entry) {
    std::vector<NetRankInfo*> players;
    for (NetRankInfo& row : rows) {
        if (row.netRank >= 0) players.push_back(&row);
    }
    const auto old = std::ranges::find(players, entry.guestId, &NetRankInfo::guestId);
    // Past this line there is at least one player, so the upper bound of the clamp below can't be
    // negative.
    if (old == players.end()) return;
    **old = entry;
    const long to = std::clamp(entry.netRank, 0, int(players.size()) - 1);
    for (long at = old - players.begin(); at != to;) {
        // Swapping neighbours one step at a time shifts everyone in between by one place and keeps
        // their order; a single swap of both ends would not.
        const long next = at < to ? at + 1 : at - 1;
        std::swap(*players[size_t(at)], *players[size_t(next)]);
        at = next;
    }
    // The swapped entries still carry their old ranks, so all players are numbered anew.
    for (size_t i = 0; i < players.size(); ++i) players[i]->netRank = int(i);
}

// ---- The lists

NetRankDataMgr* NetRankDataMgr::getInstance() { return &ofSession<NetRankDataMgr>(); }

void NetRankDataMgr::init_network(Done done) {
    // Must be read before `done` is moved into the callback below, which leaves it in an
    // unspecified state.
    const bool isAwaited = bool(done);
    const auto onReply = [this, done = std::move(done)](bool succeeded, const S2c_NetRank& reply) {
        if (succeeded) storeGroup(reply);
        if (done) done(succeeded);
    };
    SocketSendMsgUtils_NetRankSystem::sendMsg_requestNetRankInfos(isAwaited ? "initNetRanks" : "refreshNetRanks", {},
                                                                  onReply, {.playAnim = isAwaited});
}

// If the list is loaded, `done` runs before this method returns, so callers must have their state
// ready. It is called unchecked and must not be empty.
void NetRankDataMgr::switchDataSource_network(EN_NET_RANK_TYPE type, const Done& done) {
    if (getList(type).isLoaded) return done(true);
    // A group reply also carries season, level and bonuses, which only storeGroup() takes over.
    if (type == EN_NET_RANK_TYPE::OwnGroup) return init_network(done);
    C2s_NetRank request;
    request.netRankType = type;
    const auto onReply = [this, type, done](bool succeeded, const S2c_NetRank& reply) {
        if (succeeded) store(type, reply);
        done(succeeded);
    };
    const bool isWorld = type == EN_NET_RANK_TYPE::World;
    SocketSendMsgUtils_NetRankSystem::sendMsg_requestNetRankInfos(isWorld ? "switchWorld" : "switchFriends", request,
                                                                  onReply);
}

void NetRankDataMgr::clearDataOfFriendsAndWorld() {
    for (const auto type : {EN_NET_RANK_TYPE::FriendsOnly, EN_NET_RANK_TYPE::World}) {
        // Only the flag is reset: the old rows stay readable through getList() until the next
        // reply replaces them.
        lists[size_t(type)].isLoaded = false;
    }
}

void NetRankDataMgr::store(EN_NET_RANK_TYPE type, const S2c_NetRank& reply) {
    lists[size_t(type)] = {reply.netRankInfos, true};
    // The event's data points to a parameter of this call, so listeners must copy the type if they
    // need it later.
    Events::In().dispatch(listEvent, &type);
}

void NetRankDataMgr::storeGroup(const S2c_NetRank& reply) {
    season = reply.netRankBasic;
    group = reply.rankListInfo;
    // Keeps the level from 0 to 9, so that it can serve as an index elsewhere.
    group.rankLevel = std::clamp(group.rankLevel, 0, highestLevel);
    bonuses = reply.rankLists;
    const int league = League2021Layer::getRankLevel();
    std::ranges::transform(chests, chestPictures.begin(), [league](int chest) {
        return OpenChestUtils::getChestInfoModel(chest, league).getChestFileName();
    });
    // The fetched list supersedes a pushed rank. Dropped before store() fires its event, so
    // listeners don't meet the new list with an old pending entry.
    newest = {};
    store(EN_NET_RANK_TYPE::OwnGroup, reply);
}

// ---- The player's group

const NetRankInfo* NetRankDataMgr::getSelfNetRankInfo() const {
    const NetRankListData& list = getList(EN_NET_RANK_TYPE::OwnGroup);
    const int index = list.getIndexOf(playerId());
    // Points into the stored rows, which the next reply replaces, so use it at once and don't keep
    // it.
    return index < 0 ? nullptr : &list.rows[size_t(index)];
}

StaticRankGrounInfo NetRankDataMgr::getGroupInfo(int level) {
    constexpr int names[] = {text::rookie,  text::bronze, text::silver, text::gold,        text::platinum,
                             text::diamond, text::elite,  text::master, text::grandmaster, text::legend};
    level = std::clamp(level, 0, highestLevel);
    return {names[level], "Riruvudur/2021NetRank/image/LeaderBoard" + std::to_string(level) + ".png"};
}

int NetRankDataMgr::getLeftSeconds() const {
    return int(season.endTime - NetTimerCenter::getInstance()->getTimeSince1970InSeconds());
}

std::string NetRankDataMgr::getChestPicture(int rank) const {
    // Here `others` is 3. With an otherCount of 7, ranks 0 to 2 get their own pictures, ranks 3 to
    // 9 share the last one, and rank 10 gets none.
    constexpr int others = int(std::size(chests)) - 1;
    if (rank < 0 || rank >= others + group.otherCount) return "";
    return chestPictures[size_t(std::min(rank, others))];
}

Color3B NetRankDataMgr::getRankColor(int rank) {
    constexpr Color3B colours[] = {{255, 163, 0}, {19, 105, 133}, {139, 70, 27}, {175, 173, 148}};
    return colours[std::clamp(rank, 0, int(std::size(colours)) - 1)];
}

// ---- Changes of rank

void NetRankDataMgr::setNewestNetRankInfo(const NetRankInfo& entry) {
    newest = entry;
    Events::In().dispatch(rankEvent);
}

bool NetRankDataMgr::isNetRankChanged() const {
    const NetRankInfo* const known = getSelfNetRankInfo();
    // False while the group isn't loaded or lacks the player, and when the pending entry belongs
    // to somebody else.
    return known && newest.guestId == known->guestId && newest.netRank != known->netRank;
}

void NetRankDataMgr::useNewestNetRankInfo() {
    EN_NET_RANK_TYPE type = EN_NET_RANK_TYPE::OwnGroup;
    lists[size_t(type)].move(newest);
    // Cleared only after move() has read it, and before the event, so that listeners find no
    // change pending.
    newest = {};
    Events::In().dispatch(listEvent, &type);
}

// ---- The end of a season

void NetRankDataMgr::setNetRankSummary(const NetRankSummary& newSummary) {
    summary = newSummary;
    hasSummary = true;
    // Without a loaded group there is nothing to refresh; the first request for the list fetches
    // it anyway.
    if (getList(EN_NET_RANK_TYPE::OwnGroup).isLoaded) init_network(nullptr);  // fetches the final ranking
}

void NetRankDataMgr::takeNetRankSummary() {
    // Cleared before the requests go out, so the summary doesn't count as waiting while they run.
    hasSummary = false;  // set again if the batch fails
    const Batch batch("NetRankGroupSummary", [this](bool succeeded) { hasSummary = !succeeded; });
    if (summary.chestId >= 0) {
        // This is still the level of the finished season, as the refetch comes last. If there is
        // no bonus entry for it, the chest gets no extra: 25 percent becomes 0.25, a missing entry
        // 0.
        const size_t level = size_t(getLevel());
        const int extraPercent = level < bonuses.size() ? bonuses[level].extraPercent : 0;
        ChestAwardDistributer::distributeAwards_network(summary.chestId, League2021Layer::getRankLevel(), nullptr,
                                                        nullptr, float(extraPercent) / 100);
    }
    SocketSendMsgUtils_NetRankSystem::sendMsg_summaryOperation("SUMMARY", {}, nullptr);
    init_network(nullptr);
}
