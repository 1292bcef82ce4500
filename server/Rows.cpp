#include <algorithm>

#include "NetSystem/NetModels/OldEquips.h"
#include "kit/Log.h"
#include "server/Commands.h"

// Tables that the game stores row by row: the equipment of old accounts, a running tournament, levels. A row is one of
// the player's stored values, under a key that the game never requests.
namespace server {

using namespace NetModelSpace;

namespace {

constexpr int maxRows = 10000;
constexpr size_t maxMembers = 50;  // of a row; the game has nine

std::string keyOf(const std::string& table, int id) {
    const std::string number = std::to_string(id);
    return "#" + table + "/" + std::string(5 - std::min<size_t>(number.size(), 5), '0') + number;
}

std::string readRow(Call& call, const std::string& key) {
    return call.world.db.query("SELECT value FROM kept_value WHERE player = ? AND key = ?", {call.player, key})
        .getText(size_t(0));
}

// Sorted by id.
std::vector<std::string> rowsOf(Call& call, const std::string& table) {
    std::vector<std::string> all;
    SqliteRows rows = call.world.db.query("SELECT value FROM kept_value WHERE player = ? AND key BETWEEN ? AND ?",
                                          {call.player, keyOf(table, 0), keyOf(table, maxRows)});
    for (; !rows.atEnd(); rows.next()) all.push_back(rows.getText(size_t(0)));
    return all;
}

// Updates the given members of a row, and keeps the others. If a member occurs twice, its first value counts, as for
// the row's id.
void updateRow(Call& call, const std::string& table, int id, const Json& changed) {
    const bool isRow = changed.isObject() && changed.size() <= maxMembers && id >= 0 && id < maxRows;
    if (!isRow || call.takesTooLong()) throw Refusal{InvalidRequest};
    const std::string key = keyOf(table, id);
    std::vector<std::pair<std::string, Json>> members = Json::parse(readRow(call, key)).members();
    for (const auto& [member, value] : changed.members()) {
        const auto old = std::ranges::find(members, member, &std::pair<std::string, Json>::first);
        if (old != members.end()) {
            old->second = changed[member];
        } else {
            members.push_back({member, value});
        }
    }
    if (members.size() > maxMembers) throw Refusal{InvalidRequest};
    JsonWriter row;
    row.startObject();
    for (const auto& [member, value] : members) row.key(member).raw(value.write());
    call.world.write("INSERT OR REPLACE INTO kept_value VALUES (?, ?, ?)",
                     {call.player, key, row.endObject().result()});
}

std::string makeList(const char* name, const std::vector<std::string>& rows) {
    JsonWriter json;
    json.startObject().key(name).startArray();
    for (const std::string& row : rows) json.raw(row);
    return json.endArray().endObject().result();
}

// Writes each row as an array of its members. Skins have no level.
OldEquipTable makeCompactTable(Call& call, const std::string& table) {
    OldEquipTable all;
    for (const std::string& text : rowsOf(call, table)) {
        const Json row = Json::parse(text);
        std::vector<int>& numbers = all.ms.emplace_back();
        for (const char* member : {"ID", "Level", "UseState", "ActiveState", "OwnState", "UnlockState", "BuyState"}) {
            if (table != "UserSkinInfo" || std::string_view(member) != "Level") numbers.push_back(row[member].toInt());
        }
        all.sz = numbers[0] + 1;
    }
    return all;
}

constexpr int stageSizes[] = {16, 8, 4, 2};  // players in each stage of a tournament
std::string stageTable(int size) { return "TournamentTeam" + std::to_string(size); }

// ---- Equipment and skills of old accounts

std::string listOldTable(Call& call, const RequestNameModel& request) {
    return makeList("userInfoModels", rowsOf(call, request.req_name));
}

AllUserEquipModel listOldTables(Call& call) {
    AllUserEquipModel all;
    static_cast<OldEquipTable&>(all.userHeadInfoModels) = makeCompactTable(call, "UserHeadInfo");
    static_cast<OldEquipTable&>(all.userPantsInfoModels) = makeCompactTable(call, "UserPantsInfo");
    static_cast<OldEquipTable&>(all.userRacketInfoModels) = makeCompactTable(call, "UserRacketInfo");
    static_cast<OldEquipTable&>(all.userShirtInfoModels) = makeCompactTable(call, "UserShirtInfo");
    static_cast<OldEquipTable&>(all.userShoesInfoModels) = makeCompactTable(call, "UserShoesInfo");
    static_cast<OldEquipTable&>(all.userSkinInfoModels) = makeCompactTable(call, "UserSkinInfo");
    static_cast<OldEquipTable&>(all.userSocksInfoModels) = makeCompactTable(call, "UserSocksInfo");
    return all;
}

// Each member of the request is a table. Its value is a row or part of one, an array of rows, or an array with the
// active state of every piece.
FromServerDefaultModel storeOldRows(Call& call) {
    if (!call.data.isObject()) throw Refusal{InvalidRequest};
    for (const auto& [table, value] : call.data.members()) {
        const std::vector<Json> rows = value.isArray() ? value.elements() : std::vector{value};
        for (size_t i = 0; i < rows.size(); ++i) {
            const std::string state = "{\"ID\":" + std::to_string(i) + ",\"ActiveState\":" + rows[i].write() + "}";
            const Json row = rows[i].isInt() ? Json::parse(state) : rows[i];
            updateRow(call, table, row["ID"].toInt(-1), row);
        }
    }
    return statusReply<FromServerDefaultModel>(true);
}

// ---- The tournament

std::string listEntrants(Call& call) { return makeList("tournamentInfoModels", rowsOf(call, "TournamentInfo")); }

FromServerDefaultModel storeEntrants(Call& call) {
    for (const Json& row : call.data["tournamentInfoModels"].elements()) {
        updateRow(call, "TournamentInfo", row["teamId"].toInt(-1), row);
    }
    return statusReply<FromServerDefaultModel>(true);
}

// Always returns all positions of the bracket, since the game reads them by index.
std::string listPairings(Call& call) {
    std::vector<std::string> rows;
    for (const int size : stageSizes) {
        for (int id = 0; id < size; ++id) {
            const std::string row = readRow(call, keyOf(stageTable(size), id));
            const std::string empty =
                "{\"team\":" + std::to_string(size) + ",\"ID\":" + std::to_string(id) + ",\"teamid\":0}";
            rows.push_back(row.empty() ? empty : row);
        }
    }
    return makeList("tournamentTeamInfoModels", rows);
}

FromServerDefaultModel storePairings(Call& call) {
    for (const Json& row : call.data["tournamentTeamInfoModels"].elements()) {
        updateRow(call, stageTable(row["team"].toInt()), row["ID"].toInt(-1), row);
    }
    return statusReply<FromServerDefaultModel>(true);
}

// ---- Levels

std::string listLevels(Call& call) {
    return makeList("userLevelInfos", rowsOf(call, "Level" + call.data["tableName"].toText()));
}

FromServerDefaultModel storeLevels(Call& call) {
    for (const Json& row : call.data["userLevelInfos"].elements()) {
        updateRow(call, "Level" + call.data["tableName"].toText(), row["ID"].toInt(-1), row);
    }
    return statusReply<FromServerDefaultModel>(true);
}

const Command rows[] = {{"711", listOldTable},  {"712", storeOldRows},   {"713", storeOldRows},
                        {"714", storeOldRows},  {"720", listOldTables},  {"1001", listEntrants},
                        {"1002", listPairings}, {"1003", storeEntrants}, {"1004", storePairings},
                        {"1601", listLevels},   {"1602", storeLevels}};

}  // namespace

}  // namespace server
