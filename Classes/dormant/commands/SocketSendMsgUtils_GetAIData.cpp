/*
 * Asks the server for a computer opponent and applies the answer to a character.
 * getAIDataFromServer turns the game mode into a request name, a rank and a step, sends them as
 * command 1203, and on success sets up the opponent's strategy before its property. The caller
 * hears of success or failure last. Command 1202, which takes three separate IDs, hands its reply
 * straight to the caller.
 */
#include "dormant/commands/SocketSendMsgUtils_GetAIData.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "core/JsonConfig.h"
#include "dormant/tournament/TournamentRules.h"
#include "economy/league/League2021Layer.h"
#include "match/CaculateTools.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_GetAIData;

namespace {

constexpr int anyOpponent = -1;

// The player's progress within a rank, which selects the opponent: higher steps have better ones.
int stepInRank(int rank) {
    const auto& ranks = JsonConfig::rankDatas;
    // `rank` counts from 1, so its entry is at rank - 1. The last rank and those beyond it have no
    // steps, and a winRank of 0 must not reach the division.
    if (rank >= int(ranks.size()) || ranks[size_t(rank) - 1].winRank == 0) return anyOpponent;
    const int trophies = League2021Layer::getTotalCup() - CaculateTools::getLvlRank(rank);
    // With 70 trophies more than getLvlRank gives and a winRank of 30, the step is 70 / 30 = 2.
    // With 70 fewer, -2 is raised to -1.
    return std::max(trophies / ranks[size_t(rank) - 1].winRank, anyOpponent);
}

}  // namespace

void Sender::sendMsg_getNewAIData(const std::string& name, int rankLvl, int aiId, Done<AIStrategyModel> done) {
    AIDataRequestModelNew request;
    request.RankLvl = rankLvl;
    request.AiId = aiId;
    ask<AIStrategyModel>("1203", name, request, std::move(done));
}

void Sender::sendMsg_getAIData(const std::string& name, int behaviour, int property, int dress, Done<AIData> done) {
    AIDataRequestModel request;
    request.AIBehaviourID = behaviour;
    request.AIPropertyID = property;
    request.AIPropertyDressID = dress;
    ask<AIData>("1202", name, request, std::move(done));
}

void getAIDataFromServer(const RefPtr<CharacterData>& opponent, std::function<void(bool succeeded)> done) {
    std::string name = "getAIData";
    int rank = League2021Layer::getRankLevel() + 1, step = anyOpponent;
    switch (Global::In().gameMode) {
        case GameMode::League: name += "match", step = stepInRank(rank); break;
        case GameMode::Tournament:
            name += "tournament", rank = tournament::getRankLvl(int(opponent->role.ranking));
            break;
        case GameMode::WorldCup: name += "worldcup", rank = WorldCupSystem::getCurrentStageAIRank(); break;
        default: break;
    }
    const Batch batch("getAIDataFromServer");
    // The callback holds copies of the opponent pointer, rank and step, since the reply may come
    // after this function has returned.
    Sender::sendMsg_getNewAIData(name, rank, step, [=](bool succeeded, const AIStrategyModel& model) {
        if (succeeded) {
            S2CAIStrategyData data = ajson::read<S2CAIStrategyData>(ajson::write(model));  // both have the same members
            // Rank and step are those of the request, not of the reply.
            data.rank = rank;
            data.id = step;
            opponent->strategy.initWithAIData(data);
            opponent->initAIProperty(League2021Layer::getTotalCup());
        }
        if (done) done(succeeded);
    });
}
