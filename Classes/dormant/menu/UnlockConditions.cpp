/*
 * Requires both minimums; league 3 needs a getRankLevel of at least 2.
 */
#include "dormant/menu/UnlockConditions.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/League2021Layer.h"

bool UnlockCondition::isOpen() const {
    return store().getDataForKey(key::gamesPlayed) >= games && League2021Layer::getRankLevel() >= league - 1;
}
