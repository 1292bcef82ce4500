#pragma once

#include "NetSystem/senders/SocketSendMsgUtils_Equip_Common.h"

// Reads the legacy skills of old accounts.
class SocketSendMsgUtils_UserSkillInfo : public SocketSendMsgUtils_abstract {
public:
    using Skills = std::vector<UserEquipBaseInfo>;

    static void sendMsg_UserSkillInfo_getAllModelsArray_raw(const std::string& name,
                                                            Done<NetModelSpace::Data_userSkillInfoModels> done);
    static void sendMsg_UserSkillInfo_getAllModelsArray(const std::string& name, Done<Skills> done);

    // Leaves out UnlockState and SkillPoints, which have no meaning any more.
    static UserEquipBaseInfo getUserSkillBaseInfo(const NetModelSpace::UserSkillInfoModel& row);
};
