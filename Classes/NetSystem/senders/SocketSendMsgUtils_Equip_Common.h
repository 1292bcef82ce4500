#pragma once

#include <array>
#include <string>
#include <vector>

#include "NetSystem/NetModels/OldEquips.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// A piece of equipment in the legacy format.
struct UserEquipBaseInfo {
    int ID = 0;
    int Level = 0;
    int UseState = 0;  // above 0 while it is worn
    int ActiveState = 0;
    int OwnState = 0;  // above 0 once it is owned
    int UnlockState = 0;
    int BuyState = 0;
};

// Reads the legacy equipment of old accounts, to compensate the player for it. Each kind of equipment has a table.
class SocketSendMsgUtils_Equip_Common : public SocketSendMsgUtils_abstract {
public:
    enum EN_EQUIP_TABLE_NAME { Heads, Pants, Rackets, Shirts, Shoes, Skins, Socks, tables };
    // The pieces of a table, owned or not, indexed by ID.
    using Pieces = std::vector<UserEquipBaseInfo>;
    using AllPieces = std::array<Pieces, tables>;

    static void sendMsg_EquipCommon_getModelsArrayOfAllUserEquipTables(const std::string& name, Done<AllPieces> done);
    // Makes `count` pieces and fills in the server's rows. Rows whose ID isn't below `count` are ignored.
    static Pieces initAndFillUserEquipVector(int count, const std::vector<std::vector<int>>& rows);
};
