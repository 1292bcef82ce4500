/*
 * Builds the JSON for changes to equipment and skill rows and sends it under numbered commands.
 * The members of each change are named after tables, so equipment and skills share commands: 712
 * for one row or field and 713 for active states. For equipment there are also 711, which reads a
 * table, and 714, which sends rows of several tables. Replies to changes pass through onlyStatus,
 * as OnSet takes only a bool.
 */
#include "dormant/commands/FormerEquipment.h"

#include "NetSystem/connection/NetCommonUtils.h"

using namespace NetModelSpace;

namespace {

// Indexed by EN_EQUIP_TABLE_NAME, so the order here must follow that enum; a swapped pair would
// address the wrong table.
constexpr const char* tableNames[] = {"UserHeadInfo",  "UserPantsInfo", "UserRacketInfo", "UserShirtInfo",
                                      "UserShoesInfo", "UserSkinInfo",  "UserSocksInfo"};

// A JSON object with one member for each table.
template <class Content>
std::string tablesToJson(const std::map<FormerEquips::EN_EQUIP_TABLE_NAME, Content>& contents) {
    // Replaces the enum keys by the table names, which become the member names in the JSON.
    std::map<std::string, Content> named;
    for (const auto& [table, content] : contents) named[tableNames[table]] = content;
    return ajson::write(named);
}

// A map with one entry gives skills the same outer shape as tablesToJson; Content is a row or a
// list of states.
template <class Content> std::string skillsToJson(const Content& content) {
    return ajson::write(std::map<std::string, Content>{{"UserSkillInfo", content}});
}

// JSON for one field of one row.
std::string fieldToJson(const std::string& table, int id, const std::string& field, const Value& value) {
    // For table UserShoesInfo, id 7, field Level and value 3, the member UserShoesInfo holds the
    // opt_type of Level, ID 7 and Level 3. The table name goes in unescaped, so it must be plain
    // text without quotes.
    const int type = int(getOperationTypeFromDatabaseTableFieldString(field));
    return "{\"" + table +
           "\":" + NetCommonUtils::getClientToServerDataString({{"opt_type", type}, {"ID", id}, {field, value}}) + "}";
}

}  // namespace

// The match is exact and case-sensitive: "Level" gives Level, while "level" or "BuyState" gives
// AnyField.
EN_EQUIP_AND_SKILL_OPERATION_TYPE getOperationTypeFromDatabaseTableFieldString(const std::string& field) {
    using Operation = EN_EQUIP_AND_SKILL_OPERATION_TYPE;
    if (field == "OwnState") return Operation::OwnState;
    if (field == "UseState") return Operation::UseState;
    return field == "Level" ? Operation::Level : Operation::AnyField;
}

// ---- Equipment

void FormerEquips::sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable(const std::string& name,
                                                                            EN_EQUIP_TABLE_NAME table,
                                                                            Done<Rows> done) {
    RequestNameModel request;
    request.req_name = tableNames[table];
    ask<Data_equipCommonUserModels>("711", name, request,
                                    {[done](bool succeeded, const Data_equipCommonUserModels& reply) {
                                        // Only the rows are passed on, and a failure reaches the
                                        // caller too, with whatever rows the reply holds.
                                        if (done) done(succeeded, reply.userInfoModels);
                                    }});
}

void FormerEquips::sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table, int id,
                                                   const std::string& field, const Value& value, OnSet done) {
    ask<FromServerDefaultModel>("712", name, fieldToJson(tableNames[table], id, field, value),
                                onlyStatus(std::move(done)));
}

void FormerEquips::sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table,
                                                   const EquipCommonUserModel& row, OnSet done) {
    // A braced list gives the template nothing to deduce its type from, so Content is named here.
    ask<FromServerDefaultModel>("712", name, tablesToJson<EquipCommonUserModel>({{table, row}}),
                                onlyStatus(std::move(done)));
}

void FormerEquips::sendMsg_EquipCommon_batchSetToServer(const std::string& name,
                                                        const std::map<EN_EQUIP_TABLE_NAME, Rows>& rows, OnSet done) {
    ask<FromServerDefaultModel>("714", name, tablesToJson(rows), onlyStatus(std::move(done)));
}

void FormerEquips::sendMsg_EquipCommon_setToServerForActiveStates(
    const std::string& name, const std::map<EN_EQUIP_TABLE_NAME, std::vector<int>>& states, OnSet done) {
    // FormerSkills sends the same command with the default options of ask.
    ask<FromServerDefaultModel>("713", name, tablesToJson(states), onlyStatus(std::move(done)),
                                {.playAnim = false, .style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
}

// ---- Skills

void FormerSkills::sendMsg_UserSkillInfo_setToServer(const std::string& name, int id, const std::string& field,
                                                     const Value& value, OnSet done) {
    // UserSkillInfo isn't among tableNames, so skills give their table as text.
    ask<FromServerDefaultModel>("712", name, fieldToJson("UserSkillInfo", id, field, value),
                                onlyStatus(std::move(done)));
}

void FormerSkills::sendMsg_UserSkillInfo_setToServer(const std::string& name, EN_EQUIP_AND_SKILL_OPERATION_TYPE type,
                                                     const UserEquipBaseInfo& skill, OnSet done) {
    UserSkillInfoModel row = getNetModelSpaceUserSkillInfo(skill);
    // The conversion doesn't set opt_type, so it has to be filled in before the row is written.
    row.opt_type = type;
    ask<FromServerDefaultModel>("712", name, skillsToJson(row), onlyStatus(std::move(done)));
}

void FormerSkills::sendMsg_UserSkillInfo_setToServerForActiveStates(const std::string& name,
                                                                    const std::vector<int>& states, OnSet done) {
    ask<FromServerDefaultModel>("713", name, skillsToJson(states), onlyStatus(std::move(done)));
}

// Copies field by field, so a new field needs a line here to reach the server.
UserSkillInfoModel FormerSkills::getNetModelSpaceUserSkillInfo(const UserEquipBaseInfo& skill) {
    UserSkillInfoModel row;
    row.ID = skill.ID;
    row.Level = skill.Level;
    row.UseState = skill.UseState;
    row.ActiveState = skill.ActiveState;
    row.OwnState = skill.OwnState;
    row.BuyState = skill.BuyState;
    return row;
}
