/*
 * Prepares the state that the game needs before play: the characters, the music track, the daily
 * resets, the random opponents, the reminders and the language. initData clears the player's
 * character, so initPlayerData has to follow it before the character is used.
 */
#include "simulation/Global.h"

#include <cstdlib>
#include <limits>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/host/PlayReminders.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "core/RandomCenter.h"
#include "core/Session.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "progress/DailyReset.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/CharacterData.h"

std::string musicTrack = "MainMusic1";

Global& Global::In() { return ofSession<Global>(); }

void Global::initData() {
    playerCharacter = nullptr;
    musicTrack = "MainMusic" + std::to_string(KeyValueStore::getInt("trackID", 1));
}

void Global::initPlayerData() {
    playerCharacter = make<CharacterData>();
    playerCharacter->initSelfData();
    // Captures a bare pointer, which doesn't keep the character alive, so the listener must not
    // outlast it.
    const auto updateOutfit = [player = playerCharacter.get()](void*) { player->initSelfData(); };
    Events::In().listen(EquipDataManager::changedEvent, updateOutfit, playerCharacter);
    opponentCharacter = nullptr;
}

void Global::initDays(std::function<void(bool)> done) {
    const AccountDays account = {store().getDataForKey(key::lastReset), store().getDataForKey(key::activeDays)};
    const std::vector<StoreValue> resets = resetForNewDay(getDayString(), account);
    // If nothing is to be reset, `done` runs at once, before this method returns; otherwise it
    // goes along with the store request.
    resets.empty() ? done(true) : store().setDataForKey(resets, std::move(done), "");
}

void Global::preHandelGameCoinfig() {
    RandomCenter::In().clearEvent(std::rand());  // or every launch would offer the same opponents
    RandomCenter::In().setInitialedIndex(std::numeric_limits<int>::max());
    PlayerAnimate::initAnimationData();
}

void Global::setPushForPlay() {
    for (const PlayReminder& reminder : playReminders(getTimeNowSecondsSince1970_COMMON()))
        ADSdk::getInstance()->addLocalNotification(reminder.id, reminder.delay, getStringWithId(reminder.textId),
                                                   "Corvane");
}

void Global::initLanguage() { MultiLanguageUtils::setCurrentLanguageType(getDefaultLanguageType()); }

MyLanguageType Global::getDefaultLanguageType() {
    // Saves the language as well, so each call replaces the stored choice.
    KeyValueStore::set("language", int(MyLanguageType::Chinese));
    return MyLanguageType::Chinese;
}

int Global::getTimeNowSecondsSince1970_COMMON() {
    const int offset = NetDataCenter::getInstance()->getUserLogin().timeOffset;
    // Adding the user's offset makes this local time, not plain Unix time: an offset of 28800 puts
    // it eight hours ahead.
    return int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds() + offset);
}
