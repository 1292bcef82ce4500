/*
 * Turns the player's state into numbers and fixed names for analytics, and sends the equipment
 * event. The interstitial count is the one value gathered here: a listener adds to a session
 * counter that getAdsShowTimes reads back. The switches and colour names have a fallback for
 * unknown values: "", "other" or "error".
 */
#include "dormant/account/Statistics.h"

#include <cstdlib>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/host/ADSdk.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/Session.h"
#include "core/datetime.h"
#include "engine/loop/Events.h"
#include "simulation/Global.h"
#include "simulation/control/ActType.h"
#include "social/NetRankDataMgr.h"

namespace {

// Reached through ofSession by both the listener and the getter, so they share one object.
struct ShownInterstitials {
    int count = 0;
};

// Counts the interstitials that the host reports.
const AtStart interstitials([] {
    Events::notifications().listen("AdShowed", [](void*) { ++ofSession<ShownInterstitials>().count; });
});

// -1 draws anew on each call, so two calls for the same player can differ. With the hair names, 1
// gives "orange" and 3 gives "error".
std::string colourName(const char* const (&names)[3], int colour) {
    if (colour == -1) return names[std::rand() % 3];
    return colour >= 0 && colour < 3 ? names[colour] : "error";
}

}  // namespace

int getDaysFromCreateAccount() {
    const moon::datetime created(NetDataCenter::getInstance()->getUserLogin().Create_time);
    const int days = moon::datetime(NetTimeSys::getInstance()->getRealTime()).dayNumber - created.dayNumber;
    // For an account created on day 100, day 100 gives 1 and day 106 gives 7; day 107 gives 0, and
    // so does a clock that reads earlier than day 100.
    return days >= 0 && days < 7 ? days + 1 : 0;
}

int getAdsShowTimes() { return ofSession<ShownInterstitials>().count; }

void uploadEquipID(int kind) {
    const std::vector<std::string>& events = Settings::In().equipEvents;
    // Kinds count from 1 and the list from 0, so kind 3 sends events[2]. A kind beyond the
    // configured list sends nothing.
    if (kind >= 1 && kind <= int(events.size())) ADSdk::getInstance()->sendAdjustEvent(events[kind - 1]);
}

// ---- Names

std::string getActTyepString(ActType action) {
    switch (action) {
        case ActType::MoveLeft: return "moveLeft";
        case ActType::Stop: return "stand";
        case ActType::MoveRight: return "moveRight";
        case ActType::ShortHit: return "hitShort";
        case ActType::LongHit: return "hitLong";
        case ActType::JumpSmash: return "smash";
        case ActType::Land: return "smashEnd";
        case ActType::UseSkill: return "useSkill";
        case ActType::ShowOff: return "showOff";
        default: return {};
    }
}

std::string getModeString(GameMode mode) {
    switch (mode) {
        case GameMode::Training: return "tutorial";
        case GameMode::League: return "match";
        case GameMode::OnlineRoom: return "localNet";
        case GameMode::Tournament: return "tournament";
        default: return {};
    }
}

// Not interchangeable with getModeString: Training is "train" here and "tutorial" there,
// OnlineRoom "pvp" here and "localNet" there.
const char* getGameModeString() {
    switch (Global::In().gameMode) {
        case GameMode::Training: return "train";
        case GameMode::League: return "match";
        case GameMode::OnlineRoom: return "pvp";
        case GameMode::Tournament: return "tournament";
        case GameMode::WorldCup: return "worldCup";
        default: return "other";
    }
}

std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE os) {
    switch (os) {
        case EN_OPERATING_SYSTEM_TYPE::ad_gg: return "ad_gg";
        case EN_OPERATING_SYSTEM_TYPE::ad_md: return "ad_md";
        case EN_OPERATING_SYSTEM_TYPE::ios: return "ios";
        case EN_OPERATING_SYSTEM_TYPE::win: return "win";
    }
    // Reached for a number that is none of the cases; without a default label, compilers can warn
    // when an enumerator has no case.
    return {};
}

std::string getCurrentLanguageTypeString() {
    // Indexed by the number of the language type, so the order must follow that enum, and its
    // values must lie from 0 to 8.
    constexpr const char* names[] = {"english", "chinese", "chineseHk", "french",   "german",
                                     "spanish", "korean",  "japanese",  "indonesia"};
    return names[int(MultiLanguageUtils::getCurrentLanguageType())];
}

std::string getEventName_PvpLeague() {
    return "PvpLeague_" + std::to_string(NetRankDataMgr::getInstance()->getSeason().iSeason) + "_";
}

std::string getHairColor(int colour) { return colourName({"black", "orange", "yellow"}, colour); }
std::string getSkinColor(int colour) { return colourName({"black", "brown", "white"}, colour); }
