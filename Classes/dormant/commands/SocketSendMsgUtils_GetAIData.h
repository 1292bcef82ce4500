#pragma once

#include "NetSystem/NetModels/AIData.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "simulation/control/CharacterData.h"

// Computer opponents of the server's choice. The game chooses its own.
class SocketSendMsgUtils_GetAIData : public SocketSendMsgUtils_abstract {
public:
    // -1 for any opponent of the rank.
    static void sendMsg_getNewAIData(const std::string& name, int rankLvl, int aiId,
                                     Done<NetModelSpace::AIStrategyModel> done);
    static void sendMsg_getAIData(const std::string& name, int behaviour, int property, int dress,
                                  Done<NetModelSpace::AIData> done);
};

// Lets the server say how an opponent plays in the mode that is set.
void getAIDataFromServer(const RefPtr<CharacterData>& opponent, std::function<void(bool succeeded)> done);
