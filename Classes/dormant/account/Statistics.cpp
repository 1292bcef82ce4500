#include "dormant/account/Statistics.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/host/ADSdk.h"
#include "core/Helpers.h"
#include "core/Session.h"
#include "core/datetime.h"
#include "engine/loop/Events.h"

namespace {

struct Seen {
    int count = 0;
};

// As the host reports them.
const AtStart interstitials([] {
    Events::notifications().listen("AdShowed", [](void*) { ++ofSession<Seen>().count; });
});

}  // namespace

int getAdsShowTimes() { return ofSession<Seen>().count; }

int getDaysFromCreateAccount() {
    const moon::datetime created(NetDataCenter::getInstance()->getUserLogin().Create_time);
    const int days = moon::datetime(NetTimeSys::getInstance()->getRealTime()).dayNumber - created.dayNumber;
    return days >= 0 && days < 7 ? days + 1 : 0;
}

void uploadEquipID(int kind) {
    const std::vector<std::string>& events = Settings::In().equipEvents;
    if (kind >= 1 && kind <= int(events.size())) ADSdk::getInstance()->sendAdjustEvent(events[kind - 1]);
}

std::string getOsTypeString(EN_OPERATING_SYSTEM_TYPE type) {
    switch (type) {
        case EN_OPERATING_SYSTEM_TYPE::ad_gg: return "ad_gg";
        case EN_OPERATING_SYSTEM_TYPE::ad_md: return "ad_md";
        case EN_OPERATING_SYSTEM_TYPE::ios: return "ios";
        case EN_OPERATING_SYSTEM_TYPE::win: return "win";
    }
    return {};
}
