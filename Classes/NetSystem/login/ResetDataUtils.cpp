#include "NetSystem/login/ResetDataUtils.h"

#include "core/Session.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"

void ResetDataUtils::resetAllData() {
    Events::In().removeAll();
    Session::end();
    KeyValueStore::set("LeagueKey", 0);
}
