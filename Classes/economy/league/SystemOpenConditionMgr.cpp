/*
 * Compares the player's stored progress with a required number.
 */
#include "economy/league/SystemOpenConditionMgr.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/League2021Layer.h"

bool SystemOpenConditionMgr::hasPlayed(int games) { return store().getDataForKey(key::gamesPlayed) >= games; }

// The rank level counts from 0, so league 3 needs level 2.
bool SystemOpenConditionMgr::isInLeague(int league) { return League2021Layer::getRankLevel() >= league - 1; }
