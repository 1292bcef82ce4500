/*
 * Brings two sources of skin events into one form, SkinEvent, so that the same methods can count
 * matches and give rewards for both. The announced event arrives with the lookup reply and is held
 * in the singleton; packaged ones are read from the config table on each call. Progress lives in
 * the store under the keys that the SkinEvent carries. Announced events share one pair of keys, so
 * checkGiftSkinIdActivity has to run before the progress of a new one is read.
 */
#include "progress/events/ActivityConfigDataSingleton.h"

#include <string>
#include <vector>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/tables/Tables.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"

namespace {

constexpr int week = 7 * 86400;
// Reward 0 has bit 2, reward 1 bit 4 and reward 2 bit 8, so three taken rewards make 14. Stored
// progress depends on these values.
int getBit(size_t reward) { return 2 << reward; }

const cfg::TbMaxGift2023Config& events() { return cfg::Tables::In().maxGift2023Config; }
int64_t now() { return NetTimeSys::getInstance()->getRealTime(); }

// The item passed in is ignored: the suit comes from the announced event at the moment of giving,
// and `done` is handed on to it.
void giveSuit(const ResourceItemData&, const ResourceItemData::Done& done, const ResourceDisplayModel& display,
              const std::string& reason) {
    const int suit = ActivityConfigDataSingleton::getInstance()->getGiftSkinActivityConfigItem().skinId;
    ResourceItemDataFactory::createModel(suit, 1).give(done, display, reason);
}
const RewardGiver suits({EN_RESOURCE_TYPE::SkinEquip}, giveSuit);

const AtStart announcements([] {
    HttpUtils::onLookupReply = [](const Json& reply) { ActivityConfigDataSingleton::getInstance()->initParams(reply); };
});

}  // namespace

// The start counts as open, the end doesn't: for 100 to 160, the result is 60 at 100, 1 at 159 and
// 0 at 160.
int getSecondsLeft(int64_t now, int64_t start, int64_t end) { return now >= start && now < end ? int(end - now) : 0; }

ActivityConfigDataSingleton* ActivityConfigDataSingleton::getInstance() {
    static ActivityConfigDataSingleton instance;
    return &instance;
}

// ---- Announced by the server

// Only the first event of the list is used.
void ActivityConfigDataSingleton::initParams(const Json& reply) {
    const std::string event = reply["activeConfig"][size_t(0)].write();
    // If the event can't be read, the one announced before stays in force.
    announced = ajson::tryRead<GiftSkinActivityConfig>(event).value_or(announced);
}

int ActivityConfigDataSingleton::IsOpenGiftSkinActivity() const {
    const bool isOpen = SystemOpenConditionMgr::isOpenedByRank_SkinActivitySystem() && announced.startTime > 0;
    return isOpen ? getSecondsLeft(now(), announced.startTime, announced.endTime) : 0;
}

SkinEvent ActivityConfigDataSingleton::getAnnouncedEvent() const {
    SkinEvent event{.skinId = announced.skinId,
                    .levelKey = key::skinEventLevel,
                    .receiveKey = key::skinEventReceived,
                    .lastNeedsSkin = true,
                    .opponents = {announced.AI1, announced.AI2, announced.AI3}};
    for (const std::string& reward : {announced.rewardRid1, announced.rewardRid2, announced.rewardRid3}) {
        const auto goods = ResourceItemDataFactory::readRewards(reward);
        // A reward text without goods still adds an empty entry, because the index of a reward is
        // also that of its match and its bit. Of several goods, the first is used.
        event.rewards.push_back(goods.empty() ? SkinEvent::Reward()
                                              : SkinEvent::Reward{goods[0].first, goods[0].second});
    }
    return event;
}

void ActivityConfigDataSingleton::checkGiftSkinIdActivity() const {
    if (store().getNewestDataForKey(key::skinEventId) == announced.activeId) return;
    const SkinEvent event = getAnnouncedEvent();
    // The id is saved in the same call as the reset, so the next check returns early and progress
    // is reset once per announced event.
    store().setDataForKey({{key::skinEventId, announced.activeId}, event.levelKey, event.receiveKey}, nullptr,
                          "ActivityConfigDataSingleton::Reset");
}

// ---- Packaged

int ActivityConfigDataSingleton::IsOpenGiftSkinActivity2023() {
    // Has to come before the start is read or written, or the week would run while skin events are
    // still locked for the player.
    if (!SystemOpenConditionMgr::isOpenedByRank_SkinActivitySystem()) return 0;
    const int64_t start = store().getNewestDataForKey(key::skinEventsStart);
    // Once the week is over, the stored start stays, so this returns 0 from then on and no second
    // week begins.
    if (start > 0) return getSecondsLeft(now(), start, start + week);

    std::vector<StoreValue> values = UserDefaultNetDataCenter::getSkinEventDefaults();
    // The start goes into the same request as the events' default values. The full week is
    // returned without waiting for the reply.
    values.insert(values.begin(), {key::skinEventsStart, int(now())});
    store().setDataForKey(values, nullptr, "ActivityConfig2023::reset");
    return week;
}

SkinEvent ActivityConfigDataSingleton::getPackagedEvent(int id) {
    const auto row = events().find(id);
    if (!row) return {};
    // The keys are built from the suit, so packaged events with different suits keep separate
    // progress.
    SkinEvent event{.skinId = row->skinId,
                    .racketId = row->racketId,
                    .levelKey = key::skinEventLevelOf(row->skinId),
                    .receiveKey = key::skinEventReceivedOf(row->skinId)};
    for (const auto& reward : row->rewards) event.rewards.push_back({reward->rid, reward->count});
    for (const auto& opponent : row->ais) event.opponents.push_back({opponent->rank, opponent->aiid, opponent->skin});
    return event;
}

// ---- Both kinds

int ActivityConfigDataSingleton::getGiftSkinActivityLevel(const SkinEvent& event) {
    return store().getNewestDataForKey(event.levelKey);
}

void ActivityConfigDataSingleton::setGiftSkinActivityLevel(const SkinEvent& event, int level) {
    store().setDataForKey(event.levelKey, level);
}

bool ActivityConfigDataSingleton::getGiftSkinActivityReceiveStatue(const SkinEvent& event, size_t reward) {
    return store().getNewestDataForKey(event.receiveKey) & getBit(reward);
}

void ActivityConfigDataSingleton::setGiftSkinActivityReceive(const SkinEvent& event, size_t reward) {
    // Keeps the index below within range and makes a repeated call for the same reward do nothing.
    if (reward >= event.rewards.size() || getGiftSkinActivityReceiveStatue(event, reward)) return;
    const auto& [rid, count] = event.rewards[reward];
    const ResourceItemData goods = ResourceItemDataFactory::createModel(rid, count);
    // Leaves before anything is given or marked, so a reward of no known kind stays untaken.
    if (goods.resourceType == EN_RESOURCE_TYPE::None) return;
    const Batch batch("ActivityConfigDataSingleton::buttonClickedCallback");
    goods.give(nullptr, {.isShown = true}, goods.getReason("Activity_receiveCoins", "Activity_receiveGems"));
    const int taken = store().getNewestDataForKey(event.receiveKey);
    // Adds the bit to those of the other rewards: with 2 stored, taking reward 1 writes 2 | 4 = 6.
    store().setDataForKey(event.receiveKey, taken | getBit(reward));
}

void ActivityConfigDataSingleton::UpGradleSkinActivityLevel(const SkinEvent& event) {
    setGiftSkinActivityLevel(event, getGiftSkinActivityLevel(event) + 1);
}
