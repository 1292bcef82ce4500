/*
 * Runs a weekly league in which players are ranked within teams. The `league` row holds a player's
 * team, level and score, while rankTeam computes the ranks whenever they are needed. Opening the
 * list puts a player into a team. The end of a season saves a table and a summary for each player
 * and dissolves the teams; the new level applies, and another team can be joined, only after
 * confirmSummary. `present.shownRank` is the rank that a game shows, so that sendTeamRanks pushes
 * only changes.
 */
#include "server/Leaderboards.h"

#include <algorithm>

#include "NetSystem/NetModels/NetRank.h"
#include "server/Commands.h"
#include "server/Players.h"

namespace server {

using namespace NetModelSpace;

namespace {

constexpr int teamSize = 25, highestLevel = 9;
constexpr int promotedPlaces = 5, relegatedPlaces = 5;
constexpr int chests[] = {205, 204, 203};              // of the first places
constexpr int lowerChest = 202, lowerChestPlaces = 7;  // of the places after them
// The Unix epoch was a Thursday, so the first Monday began 4 days later.
constexpr int week = 7 * 24 * 3600, firstMonday = 4 * 24 * 3600;

struct Season {
    int number, endTime;
};

struct Member {
    int team, level;
};

Season seasonOf(World& world) {
    const SqliteRows row = world.db.query("SELECT number, endTime FROM season");
    return {row.getInt("number"), row.getInt("endTime")};
}

// Exactly at the start of a Monday the result is the following one: 345600 gives (0 + 1) * 604800
// + 345600 = 950400.
int nextMonday(int now) { return ((now - firstMonday) / week + 1) * week + firstMonday; }

// ---- Teams

// A fake player to fill up a team. The score grows during the week, faster for higher numbers.
// Games cache a player's picture for good, so each season uses other ids.
NetRankInfo makeFakeRow(const World& world, const Season& season, const Member& member, int number, int now) {
    // Female and male names alternate, like the pictures.
    constexpr const char* names[] = {"小雨", "飞羽", "雪儿", "大力", "可可", "阿明", "豆豆", "石头", "小满",
                                     "小虎", "乐乐", "青山", "叮当", "老周", "球球", "火箭", "晨星", "阿福",
                                     "夏天", "追风", "木木", "旋风", "天天", "胖胖", "海风"};
    constexpr int faces = 12, groups = 8000;
    // Numbers stay below 100, so the ids of different groups don't overlap. Team 3 in season 5 has
    // group 3 * 7 + 5 = 26, and its number 4 gets the id 100000 + 2600 + 4 = 102604.
    const int group = (member.team * 7 + season.number) % groups;
    // There are as many names as places in a team, so no two of its fake players share one. The
    // even number of faces keeps names and pictures in step: name 13 gets picture 1.
    const int name = (number + group) % int(std::size(names));
    const int played = std::clamp(now - (season.endTime - week), 0, week);
    NetRankInfo row;
    row.guestId = 100000 + group * 100 + number;
    row.username = names[name];
    row.imageUrl = world.pictureUrl + "stranger-" + std::to_string(name % faces) + ".png";
    // The level's factor comes last, or the product could overflow an int. After half a week,
    // number 10 of group 26 has 22 * 302400 / 604800 = 11, which at level 3 makes 11 * 800 = 8800.
    row.netRankValue = (number * 2 + group % 3) * played / week * (100 << member.level);
    row.rankLevel = member.level;
    return row;
}

NetRankInfo rowOf(World& world, int player, int value, int level) {
    NetRankInfo row;
    row.guestId = player;
    row.username = displayName(world, player);
    row.imageUrl = pictureUrlOf(world, player);
    row.drawnFace = drawnFaceOf(world, player);
    row.netRankValue = value;
    row.rankLevel = level;
    return row;
}

// Best first.
std::vector<NetRankInfo> rankTeam(World& world, const Member& member, int now) {
    std::vector<NetRankInfo> all;
    SqliteRows rows = world.db.query("SELECT player, score FROM league WHERE team = ?", {member.team});
    for (; !rows.atEnd(); rows.next()) {
        all.push_back(rowOf(world, rows.getInt("player"), rows.getInt("score"), member.level));
    }
    const Season season = seasonOf(world);
    // Numbering starts at 0, so a player who joins replaces the highest number, the fake player
    // with the best score.
    for (int i = 0; int(all.size()) < teamSize; ++i) all.push_back(makeFakeRow(world, season, member, i, now));
    // The sort is stable and real players come first in the list, so they win a tie against fake
    // ones.
    std::stable_sort(all.begin(), all.end(),
                     [](const auto& a, const auto& b) { return a.netRankValue > b.netRankValue; });
    for (size_t i = 0; i < all.size(); ++i) all[i].netRank = int(i);
    return all;
}

Member joinTeam(World& world, int player) {
    world.write("INSERT OR IGNORE INTO league (player) VALUES (?)", {player});
    const SqliteRows row = world.db.query("SELECT team, level FROM league WHERE player = ?", {player});
    Member member{row.getInt("team"), row.getInt("level")};
    if (member.team) return member;
    // A level's teams fill up before another is started. A new team's number is one above the
    // maximum of all levels, so that each number belongs to a single level.
    member.team = world.db.scalar("SELECT team FROM league WHERE level = ? AND team GROUP BY team HAVING count(*) < ?",
                                  {member.level, teamSize});
    if (!member.team) member.team = world.db.scalar("SELECT ifnull(max(team), 0) + 1 FROM league");
    world.write("UPDATE league SET team = ? WHERE player = ?", {member.team, player});
    return member;
}

const NetRankInfo& findPlayer(const std::vector<NetRankInfo>& rows, int player) {
    return *std::find_if(rows.begin(), rows.end(), [player](const auto& row) { return row.guestId == player; });
}

// ---- Lists

NetRankInfo marker(int netRank) {
    NetRankInfo row;
    row.netRank = netRank;
    return row;
}

// Always adds both separators, even in the levels from which nobody is promoted or relegated.
std::vector<NetRankInfo> withMarkers(std::vector<NetRankInfo> rows, int level) {
    // With 25 rows at a middle level, the separators end up at indexes 5 and 21, around places 5
    // to 19. At the lowest and highest level, one of them moves to the very end or top.
    rows.insert(level == 0 ? rows.end() : rows.end() - relegatedPlaces, marker(NetRankInfo::RelegatedBelow));
    rows.insert(level == highestLevel ? rows.begin() : rows.begin() + promotedPlaces,
                marker(NetRankInfo::PromotedAbove));
    return rows;
}

S2c_NetRank makeTable(World& world, const Member& member, std::vector<NetRankInfo> rows) {
    S2c_NetRank table;
    table.netRankInfos = std::move(rows);
    const Season season = seasonOf(world);
    table.netRankBasic.iSeason = season.number;
    table.netRankBasic.endTime = season.endTime;
    RankListInfo& info = table.rankListInfo;
    info.rankLevel = member.level;
    info.firstId = chests[0];
    info.secondId = chests[1];
    info.thirdId = chests[2];
    info.otherId = lowerChest;
    info.otherCount = lowerChestPlaces;
    for (int level = 0; level <= highestLevel; ++level) {
        RankList& bonus = table.rankLists.emplace_back();
        bonus.rankLevel = level;
        bonus.extraPercent = level * 5;
    }
    return table;
}

std::vector<NetRankInfo> listByTrophies(World& world, const std::string& condition, Sqlite::Arguments arguments = {}) {
    std::vector<NetRankInfo> all;
    // The condition becomes part of the SQL text, so it has to be a constant, and values belong in
    // the arguments. The left join keeps accounts without a league row.
    SqliteRows rows = world.db.query("SELECT id, trophies, level FROM account LEFT JOIN league ON player = id WHERE " +
                                         condition + " ORDER BY trophies DESC, id LIMIT 60",
                                     arguments);
    for (; !rows.atEnd(); rows.next()) {
        all.push_back(rowOf(world, rows.getInt("id"), rows.getInt("trophies"), rows.getInt("level")));
        all.back().netRank = int(all.size()) - 1;
    }
    return all;
}

std::vector<NetRankInfo> friendRows(World& world, int player) {
    return listByTrophies(world, "id = ?1 OR id IN (SELECT other FROM friend WHERE player = ?1)", {player});
}

// The best players of the server; if the player isn't among them, a gap and the player's own row follow.
std::vector<NetRankInfo> worldRows(World& world, int player) {
    auto rows = listByTrophies(world, "true");
    const auto isPlayer = [player](const auto& row) { return row.guestId == player; };
    if (std::any_of(rows.begin(), rows.end(), isPlayer)) return rows;
    rows.push_back(marker(NetRankInfo::Gap));
    // This list of one row gives rank 0, so the real rank is counted below, in the order of the
    // lists. For id 7 with 50 trophies, rivals with 80, with 50 and id 3, and with 50 and id 9
    // make it 2.
    rows.push_back(listByTrophies(world, "id = ?", {player}).at(0));
    // This form of the condition lets SQLite read only the index.
    rows.back().netRank =
        world.db.scalar("SELECT count(*) FROM account WHERE trophies >= ?1 AND (trophies > ?1 OR id < ?2)",
                        {rows.back().netRankValue, player});
    return rows;
}

// ---- The end of a season

int chestFor(int place) {
    // Places count from 0: 0 to 2 get 205, 204 and 203, 3 to 9 get 202, and from 10 on there is no
    // chest.
    if (place < int(std::size(chests))) return chests[place];
    return place < int(std::size(chests)) + lowerChestPlaces ? lowerChest : -1;
}

int levelAfter(int place, int level) {
    // Places 0 to 4 rise and 20 to 24 fall by one level, within 0 and 9. Fake players take up
    // places too.
    if (place < promotedPlaces) return std::min(level + 1, highestLevel);
    return place >= teamSize - relegatedPlaces ? std::max(level - 1, 0) : level;
}

// Stores the result of the season for each player of a team. Coins won from now on count for the next season.
void endTeamSeason(World& world, const Member& member) {
    // At the end time the fake scores are those of a full week, even if the season is ended early.
    // The ranking must precede the update below, which clears the scores.
    const auto rows = rankTeam(world, member, seasonOf(world).endTime);
    const std::string table = ajson::write(makeTable(world, member, withMarkers(rows, member.level)));
    SqliteRows players = world.db.query("SELECT player FROM league WHERE team = ?", {member.team});
    for (; !players.atEnd(); players.next()) {
        const int player = players.getInt("player");
        NetRankSummary summary;
        summary.netRankInfo = findPlayer(rows, player);
        summary.chestId = chestFor(summary.netRankInfo.netRank);
        // The summary carries the new level until the player confirms it; the league row keeps the
        // old one.
        summary.netRankInfo.rankLevel = levelAfter(summary.netRankInfo.netRank, member.level);
        world.write("UPDATE league SET team = NULL, score = 0, lastTable = ?, summary = ? WHERE player = ?",
                    {table, ajson::write(summary), player});
        sendSeasonSummary(world, player);
    }
}

std::string summaryOf(World& world, int player) {
    return world.db.query("SELECT summary FROM league WHERE player = ?", {player}).getText(size_t(0));
}

void rememberShownRank(World& world, int player, int rank) {
    world.write(
        "INSERT INTO present (player, shownRank) VALUES (?, ?) "
        "ON CONFLICT DO UPDATE SET shownRank = excluded.shownRank",
        {player, rank});
}

void sendTeamRanks(World& world, const Member& member) {
    SqliteRows players = world.db.query(
        "SELECT player, shownRank FROM present JOIN league USING (player) "
        "WHERE team = ? AND isOnline AND shownRank NOT NULL",
        {member.team});
    if (players.atEnd()) return;
    const auto rows = rankTeam(world, member, world.now());
    for (; !players.atEnd(); players.next()) {
        const NetRankInfo& row = findPlayer(rows, players.getInt("player"));
        if (row.netRank == players.getInt("shownRank")) continue;
        // Stored with each push, so that the same rank isn't sent again next time.
        rememberShownRank(world, row.guestId, row.netRank);
        world.push(row.guestId, "2021", row);
    }
}

S2c_NetRank listRanks(Call& call, const C2s_NetRank& request) {
    World& world = call.world;
    const int player = call.player;
    // Until the summary is confirmed, the player sees the final table of the last season and isn't
    // put into a new team, which would be chosen by the old level.
    if (request.netRankType == EN_NET_RANK_TYPE::OwnGroup && !summaryOf(world, player).empty()) {
        const auto last = world.db.query("SELECT lastTable FROM league WHERE player = ?", {player});
        return ajson::tryRead<S2c_NetRank>(last.getText(size_t(0))).value_or(S2c_NetRank());
    }
    world.write("INSERT OR IGNORE INTO league (player) VALUES (?)", {player});
    const int level = world.db.scalar("SELECT level FROM league WHERE player = ?", {player});
    switch (request.netRankType) {
        case EN_NET_RANK_TYPE::FriendsOnly: return makeTable(world, {0, level}, friendRows(world, player));
        case EN_NET_RANK_TYPE::World: return makeTable(world, {0, level}, worldRows(world, player));
        case EN_NET_RANK_TYPE::OwnGroup: break;
        default: throw Refusal{InvalidRequest};
    }
    const Member member = joinTeam(world, player);
    const auto rows = rankTeam(world, member, world.now());
    rememberShownRank(world, player, findPlayer(rows, player).netRank);
    return makeTable(world, member, withMarkers(rows, level));
}

NetRankSummary confirmSummary(Call& call, const NetRankOperation&) {
    World& world = call.world;
    const auto summary = ajson::tryRead<NetRankSummary>(summaryOf(world, call.player));
    NetRankSummary reply;
    reply.netRankInfo = summary ? summary->netRankInfo : rowOf(world, call.player, 0, 0);
    if (summary) {
        world.write("UPDATE league SET level = ?, lastTable = NULL, summary = NULL WHERE player = ?",
                    {summary->netRankInfo.rankLevel, call.player});
    }
    return reply;
}

const Command leaderboards[] = {{"2020", listRanks}, {"2022", confirmSummary}};

}  // namespace

void addToLeaderboard(World& world, int player, int coins) {
    world.write("INSERT OR IGNORE INTO league (player) VALUES (?)", {player});
    // Negative amounts count as 0, and the sum is capped at the largest int. Players without a
    // team collect coins too, and these count once listRanks assigns one.
    world.write("UPDATE league SET score = min(score + ?, 2147483647) WHERE player = ?", {std::max(coins, 0), player});
    const SqliteRows row = world.db.query("SELECT team, level FROM league WHERE player = ? AND team", {player});
    if (!row.atEnd()) sendTeamRanks(world, {row.getInt("team"), row.getInt("level")});
}

void sendSeasonSummary(World& world, int player) {
    const auto summary = ajson::tryRead<NetRankSummary>(summaryOf(world, player));
    if (summary) world.push(player, "2022", *summary);
}

void updateSeason(World& world) {
    const int endTime = seasonOf(world).endTime;
    if (!endTime) {
        world.write("INSERT INTO season VALUES (1, ?)", {nextMonday(world.now())});
    } else if (world.now() >= endTime) {
        endSeason(world);
    }
}

void endSeason(World& world) {
    world.write("UPDATE season SET endTime = min(endTime, ?)", {world.now()});
    SqliteRows teams = world.db.query("SELECT DISTINCT team, level FROM league WHERE team");
    for (; !teams.atEnd(); teams.next()) endTeamSeason(world, {teams.getInt("team"), teams.getInt("level")});
    // Counted from now, so several missed weeks end just one season. The new number also gives the
    // fake players other ids.
    world.write("UPDATE season SET number = number + 1, endTime = ?", {nextMonday(world.now())});
}

void sendRankChanges(World& world) {
    // Ranks change even without a match, since the fake scores grow with time. Teams are skipped
    // if none of their online players has a shown rank.
    SqliteRows teams = world.db.query(
        "SELECT DISTINCT team, level FROM present JOIN league USING (player) "
        "WHERE isOnline AND shownRank NOT NULL AND team");
    for (; !teams.atEnd(); teams.next()) sendTeamRanks(world, {teams.getInt("team"), teams.getInt("level")});
}

void resumeRankUpdates(World& world, int player) {
    const SqliteRows row = world.db.query(
        "SELECT team, level FROM league LEFT JOIN present USING (player) "
        "WHERE player = ? AND team AND shownRank IS NULL",
        {player});
    if (row.atEnd()) return;
    // Takes the current rank as the one shown, and sends nothing; later changes are pushed from
    // there.
    const auto rows = rankTeam(world, {row.getInt("team"), row.getInt("level")}, world.now());
    rememberShownRank(world, player, findPlayer(rows, player).netRank);
}

}  // namespace server
