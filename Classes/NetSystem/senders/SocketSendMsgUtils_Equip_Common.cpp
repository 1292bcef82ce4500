/*
 * Asks for the seven legacy equipment tables in one message and turns each into a vector in which
 * a piece's position equals its ID. Skin rows first get a level column, so that one fill routine
 * serves all tables.
 */
#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_Equip_Common;

namespace {

constexpr int maxPieces = 1000;  // of a table; a broken reply may claim any number
constexpr int skinLevel = 10;    // the server stores no level for skins

// Works on a copy, so the reply stays unchanged. A six-column row {4, 1, 0, 1, 0, 1} becomes {4,
// 10, 1, 0, 1, 0, 1}; without the level it would be too short and be skipped.
Sender::Pieces withLevels(OldEquipTable skins) {
    for (std::vector<int>& row : skins.ms) {
        if (!row.empty()) row.insert(row.begin() + 1, skinLevel);
    }
    return Sender::initAndFillUserEquipVector(skins.sz, skins.ms);
}

}  // namespace

Sender::Pieces Sender::initAndFillUserEquipVector(int count, const std::vector<std::vector<int>>& rows) {
    Pieces pieces;
    for (int id = 0; id < std::min(count, maxPieces); ++id) pieces.push_back({id});
    for (const std::vector<int>& row : rows) {
        // The bound is the real size, as `count` may exceed maxPieces. If an ID occurs twice, the
        // later row wins.
        if (row.size() < 7 || row[0] < 0 || size_t(row[0]) >= pieces.size()) continue;
        pieces[size_t(row[0])] = {row[0], row[1], row[2], row[3], row[4], row[5], row[6]};
    }
    return pieces;
}

void Sender::sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables(const std::string& name, Done<AllPieces> done) {
    const auto fill = [](const OldEquipTable& table) { return initAndFillUserEquipVector(table.sz, table.ms); };
    ask<AllUserEquipModel>("720", name, EmptyModel(), {[=](bool succeeded, const AllUserEquipModel& all) {
                               if (!done) return;
                               // The order must match EN_EQUIP_TABLE_NAME, whose values are the
                               // positions in AllPieces.
                               done(succeeded, {fill(all.userHeadInfoModels), fill(all.userPantsInfoModels),
                                                fill(all.userRacketInfoModels), fill(all.userShirtInfoModels),
                                                fill(all.userShoesInfoModels), withLevels(all.userSkinInfoModels),
                                                fill(all.userSocksInfoModels)});
                           }});
}
