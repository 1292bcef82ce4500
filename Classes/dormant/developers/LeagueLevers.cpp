/*
 * Removes the stored mark of each league, from 0 up to and including the highest unlocked one, and
 * the separate "init" mark, then flushes once.
 */
#include "dormant/developers/LeagueLevers.h"

#include "economy/league/League2021Layer.h"
#include "kit/KeyValueStore.h"
#include "modes/league/LeagueScreen.h"

void debugClearAnimRecord() {
    for (int league = 0; league <= League2021Layer::getMaxUnlock(); ++league) {
        KeyValueStore::remove(LeagueScreen::markOf(std::to_string(league)));
    }
    KeyValueStore::remove(LeagueScreen::markOf("init"));
    KeyValueStore::flush();
}
