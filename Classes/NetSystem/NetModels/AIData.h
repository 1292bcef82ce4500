/*
 * Plain message structs for a computer opponent, each turned into JSON and back through its
 * JSON_FIELDS list, so a member left out of that list takes no part in the exchange. Two requests
 * select an opponent: one by separate numbers for behaviour, property and dress, the other by a
 * rank level and one opponent number. AIData joins those three parts in one object.
 * AIStrategyModel is a separate, flat set of values that AIData doesn't contain.
 */
#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// Computer opponents as the server describes them.
namespace NetModelSpace {

// The member names are also the JSON names, so irregular spellings such as smashReactmin beside
// reactMin belong to the protocol; renaming one here breaks the match with the server.
struct AIBehaviour : NetModel_abstract {
    int ID = 0;
    float reactMin = 0, reactMax = 0, smashReactmin = 0, smashReactmax = 0;
    int perfectSmash = 0, smashRate = 0, SmartHitRate = 0, hitAreaHigh = 0, hitAreaMiddle = 0, shortHitRate = 0;
    int perfectHit = 0, badHit = 0, hitMoveMin = 0, hitMoveMax = 0;
    float middleBallReactMin = 0, middleBallReactMax = 0;
    JSON_FIELDS(ID, reactMin, reactMax, smashReactmin, smashReactmax, perfectSmash, smashRate, SmartHitRate,
                hitAreaHigh, hitAreaMiddle, shortHitRate, perfectHit, badHit, hitMoveMin, hitMoveMax,
                middleBallReactMin, middleBallReactMax)
};

// Whole and fractional amounts are mixed: GoodBallCostEndurance is a float and can hold 0.5, while
// BadBallCostEndurance is an int. Copying a float member into an int loses the fraction.
struct AIProperty : NetModel_abstract {
    int ID = 0;
    int InitEndurance = 0;
    float RecoverEndurance = 0;
    int MoveRoleCostEndurance = 0, SmashBallCostEndurance = 0, ShortBallCostEndurance = 0, LongBallCostEndurance = 0;
    float GoodBallCostEndurance = 0;
    int BadBallCostEndurance = 0;
    float HitBallRecoverEnergy = 0;
    int GoodBallRecoverEnergy = 0, BadBallRecoverEnergy = 0;
    int BadSmashSuccessRate = 0, GoodBallSideRate = 0, BadBallMissRate = 0;
    int InitForwardSpeed = 0, AcceleratedForwardSpeed = 0, InitBackSpeed = 0, AcceleratedBackSpeed = 0;
    JSON_FIELDS(ID, InitEndurance, RecoverEndurance, MoveRoleCostEndurance, SmashBallCostEndurance,
                ShortBallCostEndurance, LongBallCostEndurance, GoodBallCostEndurance, BadBallCostEndurance,
                HitBallRecoverEnergy, GoodBallRecoverEnergy, BadBallRecoverEnergy, BadSmashSuccessRate,
                GoodBallSideRate, BadBallMissRate, InitForwardSpeed, AcceleratedForwardSpeed, InitBackSpeed,
                AcceleratedBackSpeed)
};

struct AIPropertyDress : NetModel_abstract {
    int ID = 0;
    int isMale = 0;
    int shoe = 0, pants = 0, racket = 0, socks = 0, shirt = 0, headwear = 0;
    int skill = 0, skilllv = 0;
    std::string nickName;
    int skinId = 0;
    std::string nickNameCn;
    // Colours are numbers here but strings in BasicUserInfo. Assigning one of these ints to such a
    // string compiles, yet stores a single character instead of the digits, so convert explicitly.
    int HairColor = 0, SkinColor = 0;
    JSON_FIELDS(ID, isMale, shoe, pants, racket, socks, shirt, headwear, skill, skilllv, nickName, skinId, nickNameCn,
                HairColor, SkinColor)
};

struct AIData : NetModel_abstract {
    AIBehaviour aiBehaviour;
    AIProperty aiProperty;
    AIPropertyDress aiPropertyDress;
    JSON_FIELDS(aiBehaviour, aiProperty, aiPropertyDress)
};

struct AIDataRequestModel : NetModel_abstract {
    int AIBehaviourID = 0;
    int AIPropertyID = 0;
    int AIPropertyDressID = 0;
    JSON_FIELDS(AIBehaviourID, AIPropertyID, AIPropertyDressID)
};

struct AIDataRequestModelNew : NetModel_abstract {
    int RankLvl = 0;
    // The default 0 isn't the wildcard: a caller that accepts any opponent has to set -1 itself.
    int AiId = 0;  // -1: any
    JSON_FIELDS(RankLvl, AiId)
};

struct AIStrategyModel : NetModel_abstract {
    int endurance = 0;
    int precision = 0;
    int moveSpeed = 0;
    int minJumpSmashCnt = 0;
    int maxJumpSmashCnt = 0;
    int minDriveHitCnt = 0;
    int maxDriveHitCnt = 0;
    int minSuccessHitCnt = 0;
    int missHitRate = 0;
    int highLineRate = 0;
    int getSmashMissRate = 0;
    int reactFrame = 0;
    std::string strategyName;
    JSON_FIELDS(endurance, precision, moveSpeed, minJumpSmashCnt, maxJumpSmashCnt, minDriveHitCnt, maxDriveHitCnt,
                minSuccessHitCnt, missHitRate, highLineRate, getSmashMissRate, reactFrame, strategyName)
};

}  // namespace NetModelSpace
