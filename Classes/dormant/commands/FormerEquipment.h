#pragma once

#include <map>

#include "NetSystem/senders/SocketSendMsgUtils_UserSkillInfo.h"
#include "kit/Value.h"

// Writes the equipment and skills of old accounts. The game only reads them, to refund them.

// The operation code for a change of this field.
EN_EQUIP_AND_SKILL_OPERATION_TYPE getOperationTypeFromDatabaseTableFieldString(const std::string& field);

class FormerEquips : public SocketSendMsgUtils_Equip_Common {
public:
    using Rows = std::vector<NetModelSpace::EquipCommonUserModel>;
    using OnSet = std::function<void(bool)>;

    static void sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable(const std::string& name,
                                                                         EN_EQUIP_TABLE_NAME table, Done<Rows> done);

    static void sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table, int id,
                                                const std::string& field, const Value& value, OnSet done);
    static void sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table,
                                                const NetModelSpace::EquipCommonUserModel& row, OnSet done);
    static void sendMsg_EquipCommon_batchSetToServer(const std::string& name,
                                                     const std::map<EN_EQUIP_TABLE_NAME, Rows>& rows, OnSet done);
    // Sent in the background: without a spinner or retries.
    static void sendMsg_EquipCommon_setToServerForActiveStates(
        const std::string& name, const std::map<EN_EQUIP_TABLE_NAME, std::vector<int>>& states, OnSet done);
};

class FormerSkills : public SocketSendMsgUtils_UserSkillInfo {
public:
    using OnSet = std::function<void(bool)>;

    // Sets one field of a skill.
    static void sendMsg_UserSkillInfo_setToServer(const std::string& name, int id, const std::string& field,
                                                  const Value& value, OnSet done);
    // Sets all fields of a skill.
    static void sendMsg_UserSkillInfo_setToServer(const std::string& name, EN_EQUIP_AND_SKILL_OPERATION_TYPE type,
                                                  const UserEquipBaseInfo& skill, OnSet done);
    static void sendMsg_UserSkillInfo_setToServerForActiveStates(const std::string& name,
                                                                 const std::vector<int>& states, OnSet done);

    static NetModelSpace::UserSkillInfoModel getNetModelSpaceUserSkillInfo(const UserEquipBaseInfo& skill);
};
