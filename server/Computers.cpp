#include "NetSystem/NetModels/AIData.h"
#include "server/Commands.h"
#include "server/matches/Roles.h"

// Computer opponents, for games that request them instead of using their own config data.
namespace server {

using namespace NetModelSpace;

namespace {

AIData describeComputer(Call&, const AIDataRequestModel& asked) {
    AIData computer;
    computer.aiBehaviour.ID = asked.AIBehaviourID;
    computer.aiProperty.ID = asked.AIPropertyID;
    computer.aiPropertyDress.ID = asked.AIPropertyDressID;
    return computer;
}

AIStrategyModel findStrategy(Call&, const AIDataRequestModelNew& asked) {
    return ajson::tryRead<AIStrategyModel>(ajson::write(strategyOf(asked.RankLvl, asked.AiId)))
        .value_or(AIStrategyModel());
}

const Command computers[] = {{"1202", describeComputer}, {"1203", findStrategy}};

}  // namespace

}  // namespace server
