#include "NetSystem/senders/SocketSendMsgUtils_UserSkillInfo.h"

#include <algorithm>

#include "NetSystem/connection/NetCommonUtils.h"

using namespace NetModelSpace;
using Family = SocketSendMsgUtils_UserSkillInfo;

namespace {

constexpr const char* table = "UserSkillInfo";

template <class Content> std::string ofTable(const Content& content) {
    return ajson::write(std::map<std::string, Content>{{table, content}});
}

}  // namespace

void Family::sendMsg_UserSkillInfo_getAllModelsArray_raw(const std::string& name, Done<Data_userSkillInfoModels> done) {
    RequestNameModel request;
    request.req_name = table;
    ask<Data_userSkillInfoModels>("711", name, request, std::move(done));
}

void Family::sendMsg_UserSkillInfo_getAllModelsArray(const std::string& name, Done<Skills> done) {
    sendMsg_UserSkillInfo_getAllModelsArray_raw(name, {[done](bool succeeded, const Data_userSkillInfoModels& reply) {
                                                    Skills skills;
                                                    std::transform(reply.userInfoModels.begin(),
                                                                   reply.userInfoModels.end(),
                                                                   std::back_inserter(skills), getUserSkillBaseInfo);
                                                    if (done) done(succeeded, skills);
                                                }});
}

void Family::sendMsg_UserSkillInfo_setToServer(const std::string& name, int id, const std::string& field,
                                               const Value& value, OnSet done) {
    const int type = int(getOperationTypeFromDatabaseTableFieldString(field));
    const std::string change =
        NetCommonUtils::getClientToServerDataString({{"opt_type", type}, {"ID", id}, {field, value}});
    ask<FromServerDefaultModel>("712", name, "{\"" + std::string(table) + "\":" + change + "}",
                                onlyStatus(std::move(done)));
}

void Family::sendMsg_UserSkillInfo_setToServer(const std::string& name, EN_EQUIP_AND_SKILL_OPERATION_TYPE type,
                                               const UserEquipBaseInfo& skill, OnSet done) {
    UserSkillInfoModel row = getNetModelSpaceUserSkillInfo(skill);
    row.opt_type = type;
    ask<FromServerDefaultModel>("712", name, ofTable(row), onlyStatus(std::move(done)));
}

void Family::sendMsg_UserSkillInfo_setToServerForActiveStates(const std::string& name, const std::vector<int>& states,
                                                              OnSet done) {
    ask<FromServerDefaultModel>("713", name, ofTable(states), onlyStatus(std::move(done)));
}

UserEquipBaseInfo Family::getUserSkillBaseInfo(const UserSkillInfoModel& row) {
    return {row.ID, row.Level, row.UseState, row.ActiveState, row.OwnState, 0, row.BuyState};
}

UserSkillInfoModel Family::getNetModelSpaceUserSkillInfo(const UserEquipBaseInfo& skill) {
    UserSkillInfoModel row;
    row.ID = skill.ID;
    row.Level = skill.Level;
    row.UseState = skill.UseState;
    row.ActiveState = skill.ActiveState;
    row.OwnState = skill.OwnState;
    row.BuyState = skill.BuyState;
    return row;
}
