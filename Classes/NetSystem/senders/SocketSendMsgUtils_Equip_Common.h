#pragma once

#include <array>
#include <string>
#include <vector>

#include "NetSystem/NetModels/OldEquips.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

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

// The equipment of accounts that are older than today's: a table for each kind of clothes. It is read to be paid back.
class SocketSendMsgUtils_Equip_Common : public SocketSendMsgUtils_abstract {
public:
    enum EN_EQUIP_TABLE_NAME { Heads, Pants, Rackets, Shirts, Shoes, Skins, Socks, tables };
    // Each table with all pieces that there are, owned or not; a piece stands at the place of its ID.
    using Pieces = std::vector<UserEquipBaseInfo>;
    using AllPieces = std::array<Pieces, tables>;

    static void sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables(const std::string& name, Done<AllPieces> done);
    // From the rows that the server has; those without a place among the `count` pieces are left out.
    static Pieces initAndFillUserEquipVector(int count, const std::vector<std::vector<int>>& rows);
};
