#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"

#include "NetSystem/connection/NetCommonUtils.h"

using namespace NetModelSpace;
using Family = SocketSendMsgUtils_Equip_Common;

namespace {

constexpr const char* tableNames[] = {"UserHeadInfo",  "UserPantsInfo", "UserRacketInfo", "UserShirtInfo",
                                      "UserShoesInfo", "UserSkinInfo",  "UserSocksInfo"};

constexpr int mostPieces = 1000;  // of a table; a broken reply may claim any number
constexpr int levelOfSkins = 10;  // which have none on the server

// An object with one member for each table.
template <class Content> std::string byTable(const std::map<Family::EN_EQUIP_TABLE_NAME, Content>& contents) {
    std::map<std::string, Content> named;
    for (const auto& [table, content] : contents) named[tableNames[table]] = content;
    return ajson::write(named);
}

Family::Pieces withLevels(OldEquipTable skins) {
    for (std::vector<int>& row : skins.ms) {
        if (!row.empty()) row.insert(row.begin() + 1, levelOfSkins);
    }
    return Family::initAndFillUserEquipVector(skins.sz, skins.ms);
}

}  // namespace

EN_EQUIP_AND_SKILL_OPERATION_TYPE getOperationTypeFromDatabaseTableFieldString(const std::string& field) {
    using Operation = EN_EQUIP_AND_SKILL_OPERATION_TYPE;
    if (field == "OwnState") return Operation::OwnState;
    if (field == "UseState") return Operation::UseState;
    return field == "Level" ? Operation::Level : Operation::AnyField;
}

Family::Pieces Family::initAndFillUserEquipVector(int count, const std::vector<std::vector<int>>& rows) {
    Pieces pieces;
    for (int id = 0; id < std::min(count, mostPieces); ++id) pieces.push_back({id});
    for (const std::vector<int>& row : rows) {
        if (row.size() < 7 || row[0] < 0 || size_t(row[0]) >= pieces.size()) continue;
        pieces[size_t(row[0])] = {row[0], row[1], row[2], row[3], row[4], row[5], row[6]};
    }
    return pieces;
}

void Family::sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables(const std::string& name, Done<AllPieces> done) {
    const auto fill = [](const OldEquipTable& table) { return initAndFillUserEquipVector(table.sz, table.ms); };
    ask<AllUserEquipModel>("720", name, EmptyModel(), {[=](bool succeeded, const AllUserEquipModel& all) {
                               if (!done) return;
                               done(succeeded, {fill(all.userHeadInfoModels), fill(all.userPantsInfoModels),
                                                fill(all.userRacketInfoModels), fill(all.userShirtInfoModels),
                                                fill(all.userShoesInfoModels), withLevels(all.userSkinInfoModels),
                                                fill(all.userSocksInfoModels)});
                           }});
}

void Family::sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable(const std::string& name,
                                                                      EN_EQUIP_TABLE_NAME table, Done<Rows> done) {
    RequestNameModel request;
    request.req_name = tableNames[table];
    ask<Data_equipCommonUserModels>("711", name, request,
                                    {[done](bool succeeded, const Data_equipCommonUserModels& reply) {
                                        if (done) done(succeeded, reply.userInfoModels);
                                    }});
}

void Family::sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table, int id,
                                             const std::string& field, const Value& value, OnSet done) {
    const std::string change = NetCommonUtils::getClientToServerDataString(
        {{"opt_type", int(getOperationTypeFromDatabaseTableFieldString(field))}, {"ID", id}, {field, value}});
    ask<FromServerDefaultModel>("712", name, "{\"" + std::string(tableNames[table]) + "\":" + change + "}",
                                onlyStatus(std::move(done)));
}

void Family::sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table,
                                             const EquipCommonUserModel& row, OnSet done) {
    ask<FromServerDefaultModel>("712", name, byTable<EquipCommonUserModel>({{table, row}}),
                                onlyStatus(std::move(done)));
}

void Family::sendMsg_EquipCommon_batchSetToServer(const std::string& name,
                                                  const std::map<EN_EQUIP_TABLE_NAME, Rows>& rows, OnSet done) {
    ask<FromServerDefaultModel>("714", name, byTable(rows), onlyStatus(std::move(done)));
}

void Family::sendMsg_EquipCommon_setToServerForActiveStates(
    const std::string& name, const std::map<EN_EQUIP_TABLE_NAME, std::vector<int>>& states, OnSet done) {
    ask<FromServerDefaultModel>("713", name, byTable(states), onlyStatus(std::move(done)),
                                {.playAnim = false, .style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
}
