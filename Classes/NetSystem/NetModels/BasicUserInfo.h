/*
 * Carries a player's profile as JSON, along with a bare status flag and a win flag. The structs
 * have no logic of their own; their field lists decide what is exchanged. A member that a received
 * profile lacks keeps its default, so a balance of 0 can also mean that none was sent.
 */
#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

namespace NetModelSpace {

// A player's profile, with his balances and results.
struct BasicUserInfo : NetModel_abstract {
    int ID = 0;
    std::string Name;
    int Sex = 0;
    int Level = 0;
    int LevelExp = 0;
    std::string HairColor;
    std::string BodyColor;
    int CoinsNum = 0;
    int DiamondsNum = 0;
    int TicketsNum = 0;
    int BlocksNum = 0;
    int RanksNum = 0;  // trophies
    int Wins = 0;
    int Fail = 0;
    int ChampionshipsWins = 0;
    std::string OnlineDataVersion;  // the player's A/B test group: "A" or "B"
    int lastDBVersion = 0;
    JSON_FIELDS(ID, Name, Sex, Level, LevelExp, HairColor, BodyColor, CoinsNum, DiamondsNum, TicketsNum, BlocksNum,
                RanksNum, Wins, Fail, ChampionshipsWins, OnlineDataVersion, lastDBVersion)
};

struct SetBasicUserInfo : NetModel_abstract {
    bool status = false;
    JSON_FIELDS(status)
};

struct GameResultData : NetModel_abstract {
    bool isWin = false;
    JSON_FIELDS_01(isWin)
};

}  // namespace NetModelSpace
