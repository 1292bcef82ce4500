#pragma once

#include <string>

#include "NetSystem/NetModels/AIData.h"
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/NetModels/Equips.h"
#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/NetModels/NetRank.h"
#include "NetSystem/NetModels/OldEquips.h"
#include "NetSystem/NetModels/UserLogin.h"
#include "kit/Clock.h"
#include "server/World.h"

namespace server {

// What a player asks for, alone or as one element of a batch.
struct Call {
    World& world;
    int player = 0;  // who is logged in on this connection; changed by a login and by the end of an account
    std::string command, name;
    Json data;
    bool isAlone = true;
    double start = Clock::worked();
    std::string address;  // that a login comes from

    // Nobody else is served meanwhile.
    bool takesTooLong() const { return Clock::worked() - start > 0.1; }
};

struct Answer {
    int code = Done;
    std::string data = "{}";
};

// For the log: who asks for what.
std::string describe(const Call& call);

// Does what is asked, in the change that is under way. A refusal ends the whole message.
Answer execute(Call& call);
// The answer to a message of which nothing was done.
Answer refuse(const Call& call, int code);

// The reply of a command that is asked for a yes or no.
template <class Reply> Reply answered(bool status) {
    Reply reply;
    reply.status = status;
    return reply;
}

// Whom a login would make the player of the connection; 0 when there is no such account yet.
int accountNamedBy(World& world, const Json& login);

// The commands. What they are asked with has been read and is complete; its values are the player's.
NetModelSpace::UserLogin logIn(Call& call, const NetModelSpace::UserLoginParameter& asked);
NetModelSpace::TimeDetail tellTime(Call& call);
NetModelSpace::SetBasicUserInfo setProfile(Call& call);
NetModelSpace::SetBasicUserInfo addToBalance(Call& call);
NetModelSpace::BasicUserInfo getProfile(Call& call);
std::string deleteAccount(Call& call);
std::string countAccounts(Call& call);
std::string countMatch(Call& call, const NetModelSpace::GameResultData& result);

NetModelSpace::FromServerDefaultModel keepValues(Call& call);
std::string getValues(Call& call);
std::string addToValues(Call& call);

std::string listOldTable(Call& call, const NetModelSpace::RequestNameModel& asked);
NetModelSpace::AllUserEquipModel listOldTables(Call& call);
NetModelSpace::FromServerDefaultModel keepOldRows(Call& call);
std::string listEntrants(Call& call);
NetModelSpace::FromServerDefaultModel keepEntrants(Call& call);
std::string listPairings(Call& call);
NetModelSpace::FromServerDefaultModel keepPairings(Call& call);
std::string listLevels(Call& call);
NetModelSpace::FromServerDefaultModel keepLevels(Call& call);

NetModelSpace::OpenChest openChest(Call& call, const NetModelSpace::ChestHolder& asked);
NetModelSpace::OpenChest openChestById(Call& call, const NetModelSpace::OpenChestParameter& asked);
NetModelSpace::UserChestInfoModel insertChest(Call& call, const NetModelSpace::InsertChestParameter& chest);
NetModelSpace::UserChestInfoModel startUnlocking(Call& call, const NetModelSpace::ChestHolder& asked);
NetModelSpace::UnlockChestSlot buySlot(Call& call, const NetModelSpace::ChestHolder& asked);
NetModelSpace::Data_userChestInfoModels listChests(Call& call);
NetModelSpace::SpeedOpenChest speedUp(Call& call, const NetModelSpace::SpeedOpenChestParameter& asked);

NetModelSpace::UserEquipsAndSkills listEquips(Call& call);
NetModelSpace::FromServerDefaultModel changeEquips(Call& call, const NetModelSpace::UserEquipsAndSkills& changed);

NetModelSpace::AIData describeComputer(Call& call, const NetModelSpace::AIDataRequestModel& asked);
NetModelSpace::AIStrategyModel findStrategy(Call& call, const NetModelSpace::AIDataRequestModelNew& asked);

NetModelSpace::S2cRequestFriends listFriends(Call& call, const NetModelSpace::C2sRequestFriends& asked);
std::string operateFriends(Call& call);

NetModelSpace::S2c_NetRank listRanks(Call& call, const NetModelSpace::C2s_NetRank& asked);
NetModelSpace::NetRankSummary takeSummary(Call& call, const NetModelSpace::NetRankOperation& asked);

}  // namespace server
