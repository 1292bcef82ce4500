#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// A worn item: its index among the equipment of its type, and its level.
struct C2SEquipData {
    int equipId = 0;
    int equipLvl = 0;
    JSON_FIELDS(equipId, equipLvl)
};

// A player's public profile in a match or room.
struct S2CRoles {
    bool male = false;
    bool isReady = false;
    int64_t id = 0;
    std::string nick;
    std::string AvatarUrl;
    std::vector<C2SEquipData> equips;  // by EN_EQUIP_TYPE
    std::vector<int> propertyData;     // hit, endurance, speed
    int skillDurantion = 0;
    int64_t ranking = 0;  // trophies
    std::string bodyColor;
    std::string hairColor;
    bool close = false;  // offline
    std::vector<int> skills;
    std::string cup2022Items;
    JSON_FIELDS(male, isReady, id, nick, AvatarUrl, equips, propertyData, skillDurantion, ranking, bodyColor, hairColor,
                close, skills, cup2022Items)
};

// Skill and playing style of a computer opponent.
struct S2CAIStrategyData {
    int id = 0;
    int rank = 0;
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
    JSON_FIELDS(id, rank, endurance, precision, moveSpeed, minJumpSmashCnt, maxJumpSmashCnt, minDriveHitCnt,
                maxDriveHitCnt, minSuccessHitCnt, missHitRate, highLineRate, getSmashMissRate, reactFrame, strategyName)
};
