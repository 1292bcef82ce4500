#pragma once

#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"

// The skills of accounts that are older than today's: one more table beside those of their equipment.
class SocketSendMsgUtils_UserSkillInfo : public SocketSendMsgUtils_abstract {
public:
    using Skills = std::vector<UserEquipBaseInfo>;

    static void sendMsg_UserSkillInfo_getAllModelsArray_raw(const std::string& name,
                                                            Done<NetModelSpace::Data_userSkillInfoModels> done);
    static void sendMsg_UserSkillInfo_getAllModelsArray(const std::string& name, Done<Skills> done);

    // Skills are never unlocked, and their points count no longer.
    static UserEquipBaseInfo getUserSkillBaseInfo(const NetModelSpace::UserSkillInfoModel& row);
};
