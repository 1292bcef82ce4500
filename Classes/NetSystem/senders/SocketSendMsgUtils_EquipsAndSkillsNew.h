#pragma once

#include <vector>

#include "NetSystem/NetModels/Equips.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "core/EquipTypes.h"

// The player's state of one piece of equipment, owned or not.
struct UserEquip {
    enum { NotOwned = 20, Owned = 30, Worn = 40 };

    int index = 0;  // among the pieces of its type
    int level = 0;
    int pieces = 0;
    int useState = NotOwned;
    int actState = ACT_NEVER_HAD;

    std::vector<int> toNetworkData() const { return {index, level, pieces, useState, actState}; }
};

struct UserEquipSkillWithType {
    EN_EQUIP_TYPE type;
    UserEquip equip;
};

// Reads and updates the player's equipment and skills.
class SocketSendMsgUtils_EquipsAndSkillsNew : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_getAll(const std::string& name, Done<NetModelSpace::UserEquipsAndSkills> done);
    // Only the given rows are replaced.
    static void sendMsg_batchUpdate(const std::string& name, const NetModelSpace::UserEquipsAndSkills& rows,
                                    std::function<void(bool)> done);
    static void sendMsg_updateState_raw(const std::string& name, const std::vector<UserEquipSkillWithType>& changed,
                                        std::function<void(bool)> done);

    // Adds a row to the list of its type. The type after EQUIP_SUIT stands for skills; unknown types are ignored.
    static void fillData(NetModelSpace::UserEquipsAndSkills& rows, EN_EQUIP_TYPE type, const std::vector<int>& row);
};
