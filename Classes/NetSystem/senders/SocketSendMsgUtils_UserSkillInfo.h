#pragma once

#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"

// The skills of accounts that are older than today's: one more table beside those of their equipment.
class SocketSendMsgUtils_UserSkillInfo : public SocketSendMsgUtils_abstract {
public:
    using Skills = std::vector<UserEquipBaseInfo>;
    using OnSet = std::function<void(bool)>;

    static void sendMsg_UserSkillInfo_getAllModelsArray_raw(const std::string& name,
                                                            Done<NetModelSpace::Data_userSkillInfoModels> done);
    static void sendMsg_UserSkillInfo_getAllModelsArray(const std::string& name, Done<Skills> done);

    // One member of a skill, or all of it.
    static void sendMsg_UserSkillInfo_setToServer(const std::string& name, int id, const std::string& field,
                                                  const Value& value, OnSet done);
    static void sendMsg_UserSkillInfo_setToServer(const std::string& name, EN_EQUIP_AND_SKILL_OPERATION_TYPE type,
                                                  const UserEquipBaseInfo& skill, OnSet done);
    static void sendMsg_UserSkillInfo_setToServerForActiveStates(const std::string& name,
                                                                 const std::vector<int>& states, OnSet done);

    // Skills are never unlocked, and their points count no longer.
    static UserEquipBaseInfo getUserSkillBaseInfo(const NetModelSpace::UserSkillInfoModel& row);
    static NetModelSpace::UserSkillInfoModel getNetModelSpaceUserSkillInfo(const UserEquipBaseInfo& skill);
};
