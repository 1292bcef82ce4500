#include "server/Commands.h"
#include "server/matches/Roles.h"

// Computer opponents, for games that ask instead of looking into their own data.
namespace server {

using namespace NetModelSpace;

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

}  // namespace server
