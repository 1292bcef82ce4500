/*
 * Gathers stored progress from the device and hands it to the store in a single call. Values equal
 * to their defaults are left out, so a device without progress passes an empty list; `done` goes
 * along in that case too.
 */
#include "dormant/account/FirstUpload.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "kit/KeyValueStore.h"

void firstLoginUpload(std::function<void(bool)> done) {
    std::vector<StoreValue> progress;
    for (const StoreKey<int>& key :
         {key::gamesPlayed, key::gamesWon, key::matchesPlayed, key::mostTrophies, key::tournamentsWon,
          key::oldTutorialProgress, key::signInGiftsTaken, key::tournamentRound, key::tournamentDifficulty}) {
        const int value = KeyValueStore::getInt(key.name, key.defaultValue);
        // Equal to the default means nothing worth sending, whether stored or not.
        if (value != key.defaultValue) progress.push_back({key, value});
    }
    if (KeyValueStore::getBool(key::signInGiftTakenToday.name)) progress.push_back({key::signInGiftTakenToday, true});
    const std::string packStart =
        KeyValueStore::getText(key::starterPackStart.name, key::starterPackStart.defaultValue);
    if (packStart != key::starterPackStart.defaultValue) progress.push_back({key::starterPackStart, packStart});
    store().setDataForKey(progress, std::move(done), "");
}
