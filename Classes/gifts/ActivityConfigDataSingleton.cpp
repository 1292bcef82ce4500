/*
 * Tells how long two skin events are still open and keeps the player's progress in the packaged
 * one. The announced event lives in memory and is replaced by initParams. The packaged one lives
 * in the key-value store: its start, and for each suit a level and a mask of the rewards taken.
 * IsOpenGiftSkinActivity2023 writes the first values of all these, so it belongs before the
 * methods that change them. The methods for the current match find their suit through
 * configId2023.
 */
#include "gifts/ActivityConfigDataSingleton.h"

#include <string>
#include <vector>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/ServerKeptKeys.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/tables/Tables.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "menu/SystemOpenConditionMgr.h"

namespace {

constexpr const char* startKey = "GiftSkin2023_Time";
constexpr int week = 7 * 86400;
// The lowest bit stands for no reward, so a fresh mask isn't 0. With the first and third rewards
// taken it is 1 + 2 + 8 = 11.
constexpr int nothingTaken = 1;

UserDefaultNetDataCenter& store() { return *UserDefaultNetDataCenter::getInstance(); }
const cfg::TbMaxGift2023Config& events() { return cfg::Tables::In().maxGift2023Config; }
int64_t now() { return NetTimeSys::getInstance()->getRealTime(); }

}  // namespace

// The start belongs to the time and the end doesn't: at the end itself the result is already 0.
int getSecondsLeft(int64_t now, int64_t start, int64_t end) { return now >= start && now < end ? int(end - now) : 0; }

ActivityConfigDataSingleton* ActivityConfigDataSingleton::getInstance() {
    static ActivityConfigDataSingleton instance;
    return &instance;
}

// ---- Announced by the server

// Of several only the first one counts.
void ActivityConfigDataSingleton::initParams(const Json& reply) {
    const std::string event = reply["activeConfig"][size_t(0)].write();
    // If the text can't be read as an event, the former one stays.
    announced = ajson::tryRead<GiftSkinActivityConfig>(event).value_or(announced);
}

int ActivityConfigDataSingleton::IsOpenGiftSkinActivity() const {
    const bool isOpen = SystemOpenConditionMgr::isOpenedByRank_SkinActivitySystem() && announced.startTime > 0;
    return isOpen ? getSecondsLeft(now(), announced.startTime, announced.endTime) : 0;
}

// ---- Packaged

int ActivityConfigDataSingleton::IsOpenGiftSkinActivity2023() {
    if (!SystemOpenConditionMgr::isOpenedByRank_SkinActivitySystem()) return 0;
    const int64_t start = store().getNewestDataForKey(startKey).toInt();
    // The start is kept after the week is over, so the event then stays closed and doesn't begin
    // again.
    if (start > 0) return getSecondsLeft(now(), start, start + week);

    // Start, levels and masks are written in one call, so a week can't begin with only some of
    // them reset.
    std::vector<WPair> fresh = {{startKey, int(now())}};
    for (const auto& event : events().rows()) {
        // Rows without a suit have no progress to keep.
        if (event->skinId <= 0) continue;
        fresh.push_back({getGiftSkinLevelKey(event->skinId), 0});
        fresh.push_back({getGiftSkinReceiveKey(event->skinId), nothingTaken});
    }
    store().setDataForKey(fresh, nullptr, "ActivityConfig2023::reset");
    return week;
}

int ActivityConfigDataSingleton::getGiftSkinActivityLevel2023(int skinId) const {
    return store().getDataForKey(getGiftSkinLevelKey(skinId)).toInt();
}

bool ActivityConfigDataSingleton::getGiftSkinActivityReceiveStatue2023(int skinId, giftSkinReceiveType reward) const {
    // A suit that was never stored counts as having nothing taken. A mask of 5 means that the
    // second reward is taken and the first isn't.
    return store().getNewestDataForKey(getGiftSkinReceiveKey(skinId), nothingTaken).toInt() & int(reward);
}

void ActivityConfigDataSingleton::setGiftSkinActivityReceive2023(int skinId, giftSkinReceiveType reward, int rid,
                                                                 int count) {
    const ResourceItemData goods = ResourceItemDataFactory::createModel(rid, count);
    const bool isTaken = getGiftSkinActivityReceiveStatue2023(skinId, reward);
    // Goods that can't be made are refused before the bit is set, so a wrong id doesn't use up the
    // reward.
    if (isTaken || goods.resourceType == EN_RESOURCE_TYPE::None) return;
    const std::string key = getGiftSkinReceiveKey(skinId);
    const Batch batch("ActivityConfigDataSingleton::buttonClickedCallback");
    goods.distribute();
    // The new bit is added to the newest mask so that the other rewards keep theirs: 3 with the
    // second reward becomes 7.
    store().setDataForKey(key, store().getNewestDataForKey(key, nothingTaken).toInt() | int(reward));
}

// ---- The match that is being played

std::shared_ptr<cfg::MaxGift2023Config> ActivityConfigDataSingleton::getGiftSkinActivityConfigItem2023() const {
    // Null if no row has this id, which both methods below check.
    return events().find(configId2023);
}

int ActivityConfigDataSingleton::GetSkinActivityLevel2023() const {
    const auto event = getGiftSkinActivityConfigItem2023();
    return event ? getGiftSkinActivityLevel2023(event->skinId) : 0;
}

void ActivityConfigDataSingleton::UpGradleSkinActivityLevel2023() {
    const auto event = getGiftSkinActivityConfigItem2023();
    if (!event) return;
    const std::string key = getGiftSkinLevelKey(event->skinId);
    // Adds one match without an upper limit, so the level can pass the three that bring rewards.
    store().setDataForKey(key, store().getNewestDataForKey(key).toInt() + 1);
}
