#pragma once

#include "NetSystem/NetModels/AIData.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "simulation/control/CharacterData.h"

// Loads computer opponents from the server. The game chooses them itself.
class SocketSendMsgUtils_GetAIData : public SocketSendMsgUtils_abstract {
public:
    // `aiId` is -1 for any opponent of the rank.
    static void sendMsg_getNewAIData(const std::string& name, int rankLvl, int aiId,
                                     Done<NetModelSpace::AIStrategyModel> done);
    static void sendMsg_getAIData(const std::string& name, int behaviour, int property, int dress,
                                  Done<NetModelSpace::AIData> done);
};

// Loads the opponent's strategy for the current game mode from the server.
void getAIDataFromServer(const RefPtr<CharacterData>& opponent, std::function<void(bool succeeded)> done);
