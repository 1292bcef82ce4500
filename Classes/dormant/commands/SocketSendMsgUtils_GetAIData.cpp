#include "dormant/commands/SocketSendMsgUtils_GetAIData.h"

using namespace NetModelSpace;
using Family = SocketSendMsgUtils_GetAIData;

void Family::sendMsg_getNewAIData(const std::string& name, int rankLvl, int aiId, Done<AIStrategyModel> done) {
    AIDataRequestModelNew request;
    request.RankLvl = rankLvl;
    request.AiId = aiId;
    ask<AIStrategyModel>("1203", name, request, std::move(done));
}

void Family::sendMsg_getAIData(const std::string& name, int behaviour, int property, int dress, Done<AIData> done) {
    AIDataRequestModel request;
    request.AIBehaviourID = behaviour;
    request.AIPropertyID = property;
    request.AIPropertyDressID = dress;
    ask<AIData>("1202", name, request, std::move(done));
}
