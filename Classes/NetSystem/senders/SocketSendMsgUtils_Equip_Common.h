#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/OldEquips.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "kit/Value.h"

// A piece of equipment as former versions of the game had it.
struct UserEquipBaseInfo {
    int ID = 0;
    int Level = 0;
    int UseState = 0;  // above 0 while it is worn
    int ActiveState = 0;
    int OwnState = 0;  // above 0 once it is owned
    int UnlockState = 0;
    int BuyState = 0;
};

// What the server is told to change, by the name of the member.
EN_EQUIP_AND_SKILL_OPERATION_TYPE getOperationTypeFromDatabaseTableFieldString(const std::string& field);

// The equipment of accounts that are older than today's: a table for each kind of clothes. It is read to be paid back.
class SocketSendMsgUtils_Equip_Common : public SocketSendMsgUtils_abstract {
public:
    enum EN_EQUIP_TABLE_NAME { Heads, Pants, Rackets, Shirts, Shoes, Skins, Socks, tables };
    // Each table with all pieces that there are, owned or not; a piece stands at the place of its ID.
    using Pieces = std::vector<UserEquipBaseInfo>;
    using AllPieces = std::array<Pieces, tables>;
    using Rows = std::vector<NetModelSpace::EquipCommonUserModel>;
    using OnSet = std::function<void(bool)>;

    static void sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables(const std::string& name, Done<AllPieces> done);
    static void sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable(const std::string& name,
                                                                         EN_EQUIP_TABLE_NAME table, Done<Rows> done);

    static void sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table, int id,
                                                const std::string& field, const Value& value, OnSet done);
    static void sendMsg_EquipCommon_setToServer(const std::string& name, EN_EQUIP_TABLE_NAME table,
                                                const NetModelSpace::EquipCommonUserModel& row, OnSet done);
    static void sendMsg_EquipCommon_batchSetToServer(const std::string& name,
                                                     const std::map<EN_EQUIP_TABLE_NAME, Rows>& rows, OnSet done);
    // Nobody has to wait for this one.
    static void sendMsg_EquipCommon_setToServerForActiveStates(
        const std::string& name, const std::map<EN_EQUIP_TABLE_NAME, std::vector<int>>& states, OnSet done);

    // From the rows that the server has; those without a place among the `count` pieces are left out.
    static Pieces initAndFillUserEquipVector(int count, const std::vector<std::vector<int>>& rows);
};
