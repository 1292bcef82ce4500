#pragma once

#include <initializer_list>
#include <string>

#include "core/EquipTypes.h"
#include "economy/rewards/ResourceItemData.h"

// A kind of reward: how to create, give and show it. RewardKinds.cpp has a row for each.
struct RewardKind {
    using Make = ResourceItemData(EN_RESOURCE_TYPE type, int rid, int count);
    using Give = void(const ResourceItemData& reward, const ResourceItemData::Done& done,
                      const ResourceDisplayModel& display, const std::string& reason);
    // Optional columns.
    struct Options {
        const char* card = "ResSystem/Item.csb";  // in the reward pop-up; null if not shown there
        const char* heap = nullptr;               // picture of a larger amount
        const char* dayCell = nullptr;            // cell in the daily sign-in, if it has its own
        const char* shopCell = nullptr;           // cell among the shop's daily offers
        Make* make = nullptr;                     // from a resource id; null: kind and count suffice
        EN_QUALITY_TYPE quality = QUALITY_GREY;   // of pieces whose item is drawn at random
    };

    // The row of None for an unknown number.
    static const RewardKind& of(EN_RESOURCE_TYPE type);
    // Logs an error for each missing row, function, picture or scene file.
    static void check();

    EN_RESOURCE_TYPE type;
    const char* statistics;  // its name in the statistics
    const char* picture;     // empty if each item has its own, such as chests
    bool canBeDoubled;       // after a match, by watching a video
    Give& give;              // a reference: a row without it doesn't compile
    Options options = {};
};

// Registers the function that gives a reward which belongs to higher-level code, such as a pass:
//     const RewardGiver suits({EN_RESOURCE_TYPE::SkinEquip}, giveSuit);
struct RewardGiver {
    RewardGiver(std::initializer_list<EN_RESOURCE_TYPE> types, RewardKind::Give& give);
};
