#include "NetSystem/NetModels/AIData.h"
#include "server/Commands.h"
#include "server/matches/Roles.h"

// Computer opponents, for games that request them instead of using their own config data.
namespace server {

using namespace NetModelSpace;

namespace {

AIData describeComputer(Call&, const AIDataRequestModel& request) {
    AIData computer;
    computer.aiBehaviour.ID = request.AIBehaviourID;
    computer.aiProperty.ID = request.AIPropertyID;
    computer.aiPropertyDress.ID = request.AIPropertyDressID;
    return computer;
}

AIStrategyModel findStrategy(Call&, const AIDataRequestModelNew& request) {
    return ajson::tryRead<AIStrategyModel>(ajson::write(strategyOf(request.RankLvl, request.AiId)))
        .value_or(AIStrategyModel());
}

const Command computers[] = {{"1202", describeComputer}, {"1203", findStrategy}};

}  // namespace

}  // namespace server
