#pragma once

#include <initializer_list>
#include <string>

#include "core/EquipTypes.h"
#include "economy/rewards/ResourceItemData.h"

// What a kind of reward is, for whoever makes, gives or shows one: nobody else tells them apart. Each has a row in
// RewardKinds.cpp.
struct RewardKind {
    using Make = ResourceItemData(EN_RESOURCE_TYPE type, int rid, int count);
    using Give = void(const ResourceItemData& reward, const ResourceItemData::Done& done,
                      const ResourceDisplayModel& display, const std::string& reason);
    // Where the usual doesn't do.
    struct Own {
        const char* card = "ResSystem/Item.csb";  // in the reward pop-up; null for what doesn't show there
        const char* heap = nullptr;               // a picture of many, where there is room for it
        const char* dayCell = nullptr;            // in the daily sign-in, with a picture of its own
        const char* shopCell = nullptr;           // the same among the offers of the day
        Make* make = nullptr;                     // from a resource id, when it isn't just so many of them
        EN_QUALITY_TYPE quality = QUALITY_GREY;   // of pieces that are drawn when the reward is made
    };

    // An empty one for a number without a row.
    static const RewardKind& of(EN_RESOURCE_TYPE type);
    // When the game starts: errors in the log say what is missing.
    static void check();

    EN_RESOURCE_TYPE type;
    const char* statistics;  // its name there
    const char* picture;     // empty where each has its own, as chests do
    bool canBeDoubled;       // after a match, for a video
    Give& give;              // a reference, so that the compiler misses whatever a row leaves out
    Own own = {};
};

// Hands in how something is given that lies above the economy, such as a pass. Stands beside what it opens:
//     const GivesReward suits({EN_RESOURCE_TYPE::SkinEquip}, giveSuit);
struct GivesReward {
    GivesReward(std::initializer_list<EN_RESOURCE_TYPE> types, RewardKind::Give& give);
};
