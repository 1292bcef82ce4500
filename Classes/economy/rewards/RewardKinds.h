#pragma once

#include <initializer_list>
#include <string>

#include "core/EquipTypes.h"
#include "economy/rewards/ResourceItemData.h"

// What a kind of reward is, for whoever makes, gives or shows one: nobody else tells them apart. Each has a row in
// RewardKinds.cpp.
struct RewardKind {
    // What no row may leave out: the compiler asks for it.
    template <class T> struct Needed {
        constexpr Needed(T value) : value(value) {}
        constexpr operator T() const { return value; }
        T value;
    };
    using Make = ResourceItemData(EN_RESOURCE_TYPE type, int rid, int count);
    using Give = void(const ResourceItemData& reward, const ResourceItemData::Done& done,
                      const ResourceDisplayModel& display, const std::string& reason);

    // An empty one for a number without a row.
    static const RewardKind& of(EN_RESOURCE_TYPE type);
    // When the game has started. Errors in the log say what is missing.
    static void check();

    EN_RESOURCE_TYPE type;
    Needed<const char*> picture;  // unless it carries its own, as a chest does
    Needed<Give*> give;
    Needed<bool> canBeDoubled;       // after a match, for a video
    Needed<const char*> statistics;  // what they call it

    // ---- Only where the usual doesn't do
    const char* heap = picture;               // the picture of many, where there is room for it
    Make* make = nullptr;                     // from a resource id, when it isn't just so many of them
    EN_QUALITY_TYPE quality = QUALITY_GREY;   // of pieces that are drawn when the reward is made
    const char* card = "ResSystem/Item.csb";  // in the reward pop-up; null for what doesn't show there
    const char* dayCell = nullptr;            // with its picture, in the daily sign-in
    const char* shopCell = nullptr;           // and among the offers of the day
};

// Hands in how something is given that lies above the economy, such as a pass. Stands beside what it opens:
//     const GivesReward tickets({EN_RESOURCE_TYPE::Ticket}, giveTickets);
struct GivesReward {
    GivesReward(std::initializer_list<EN_RESOURCE_TYPE> types, RewardKind::Give& give);
};
