/*
 * Removes the listeners first, so that none of them runs while the session ends.
 */
#include "NetSystem/login/ResetDataUtils.h"

#include "core/Session.h"
#include "engine/loop/Events.h"

void ResetDataUtils::resetAllData() {
    Events::In().removeAll();
    Session::end();
}
