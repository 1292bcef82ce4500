#include "dormant/gameutils/SpareGates.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/League2021Layer.h"

// Opens once enough games are played and the league is reached: for league 3 a rank level of 2 is
// enough.
bool SpareGate::isOpen() const {
    return store().getDataForKey(key::gamesPlayed) >= matches && League2021Layer::getRankLevel() >= league - 1;
}
