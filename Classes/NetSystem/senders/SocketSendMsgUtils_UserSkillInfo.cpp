/*
 * Requests the legacy skill table and converts its rows to the same UserEquipBaseInfo that old
 * equipment uses. The raw variant passes the reply on as it came; the other one builds on it and
 * converts row by row.
 */
#include "NetSystem/senders/SocketSendMsgUtils_UserSkillInfo.h"

#include <algorithm>

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_UserSkillInfo;

void Sender::sendMsg_UserSkillInfo_getAllModelsArray_raw(const std::string& name, Done<Data_userSkillInfoModels> done) {
    RequestNameModel request;
    request.req_name = "UserSkillInfo";
    ask<Data_userSkillInfoModels>("711", name, request, std::move(done));
}

void Sender::sendMsg_UserSkillInfo_getAllModelsArray(const std::string& name, Done<Skills> done) {
    sendMsg_UserSkillInfo_getAllModelsArray_raw(name, {[done](bool succeeded, const Data_userSkillInfoModels& reply) {
                                                    Skills skills;
                                                    // Keeps the order of the reply. Unlike the equipment
                                                    // tables, the result isn't indexed by ID, so a skill
                                                    // has to be found by its ID member.
                                                    std::transform(reply.userInfoModels.begin(),
                                                                   reply.userInfoModels.end(),
                                                                   std::back_inserter(skills), getUserSkillBaseInfo);
                                                    if (done) done(succeeded, skills);
                                                }});
}

UserEquipBaseInfo Sender::getUserSkillBaseInfo(const UserSkillInfoModel& row) {
    // Filled by position: the 0 holds the place of UnlockState. Without it, BuyState would land in
    // UnlockState.
    return {row.ID, row.Level, row.UseState, row.ActiveState, row.OwnState, 0, row.BuyState};
}
