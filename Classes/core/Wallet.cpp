// The half of GameDataBaseManager that changes what the player has.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/ADSdk.h"
#include "core/GameDataBaseManager.h"
#include "kit/Numbers.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/FlyingObjectsMgr.h"

namespace {

using Sender = SocketSendMsgUtils_basicUserInfo;
using OnPaid = GameDataBaseManager::OnPaid;

// What the profile counts.
struct Currency {
    // Passed to startCollect() before the request is made.
    const char* batch;
    // The type comes from the coin sender, so the sender of every currency must have that same
    // signature.
    decltype(&Sender::sendMsg_modifyBasicUserInfo_addForCoinsNum) add;
    const char* event;
    FlyingObjectsMgr::Kind icon;
};

constexpr Currency coins = {"addCoin_network", &Sender::sendMsg_modifyBasicUserInfo_addForCoinsNum, "gold_event",
                            FlyingObjectsMgr::Coin};
constexpr Currency diamonds = {"addDaimond_network", &Sender::sendMsg_modifyBasicUserInfo_addForDiamondsNum,
                               "gem_event", FlyingObjectsMgr::Gem};

// Sends the amount without its sign: -50 becomes "cost" 50, while 30 becomes "get" 30. A delta of
// 0 counts as "get".
void track(const char* event, int delta) {
    ADSdk::Map properties;
    delta < 0 ? properties["cost"] = -delta : properties["get"] = delta;
    ADSdk::addEventProperty(properties);
    ADSdk::getInstance()->trackEvent(event, properties);
}

// Sends the difference, not a new total. The lambda holds copies of the currency, reason and
// callback, so it stays valid if the reply comes after this call has returned.
void change(const Currency& currency, int delta, const std::string& reason, const OnPaid& done) {
    WWebSocketUtils::getInstance()->startCollect(currency.batch);
    currency.add(reason, delta, [=](bool succeeded, bool isEnough) {
        if (succeeded) track(currency.event, delta);
        // Only a gain flies across the screen; spending is tracked but not shown here.
        if (succeeded && delta > 0) FlyingObjectsMgr::getInstance()->addAmount(currency.icon, reason, delta);
        // Runs on failure too, so the caller learns of both outcomes. An empty callback is
        // allowed.
        if (done) done(succeeded, isEnough);
    });
    WWebSocketUtils::getInstance()->endCollect();
}

// What is kept under a key of its own. Nobody looks whether there is enough of it.
void change(const char* batch, const char* key, int delta, const OnPaid& done) {
    UserDefaultNetDataCenter* const store = UserDefaultNetDataCenter::getInstance();
    WWebSocketUtils::getInstance()->startCollect(batch);
    // Added in 64 bits because 2147483647 + 1 would overflow an int; the result is then clamped to
    // the int range.
    const int amount = numbers::clampTo<int>(int64_t(store->getNewestDataForKey(key).toInt()) + delta);
    // The store gets the new total, unlike the coin and diamond requests: with 5 kept and a delta
    // of 3, it writes 8.
    store->setDataForKey(key, amount, [done](bool succeeded) {
        if (succeeded) CommonUtils::notifyMenuLayerChangedCoreData();
        // isEnough is true even on failure, as no balance is checked here; callers must look at
        // the first argument.
        if (done) done(succeeded, true);
    });
    WWebSocketUtils::getInstance()->endCollect();
}

}  // namespace

void GameDataBaseManager::addCoin_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel) {
    change(coins, delta, reason, done);
}

void GameDataBaseManager::addDaimond_network(int delta, const std::string& reason, OnPaid done, ResourceDisplayModel) {
    change(diamonds, delta, reason, done);
}

// The reason is dropped: values under their own key are neither tracked nor shown flying.
void GameDataBaseManager::addEnduranceDrink_network(int delta, const std::string&, OnPaid done, ResourceDisplayModel) {
    change("addEnduranceDrink_network", "energyDrink", delta, done);
}

void GameDataBaseManager::addSnsPkScore_network(int delta, const std::string&, OnPaid done, ResourceDisplayModel) {
    change("addSnsPkScore_network", "snsScore", delta, done);
}

void GameDataBaseManager::setRankNum_network(int rank, std::function<void(bool)> done) {
    const auto onSet = [=](bool succeeded, const NetModelSpace::SetBasicUserInfo& reply) {
        // Both are needed: the request must succeed and the reply's status must accept the rank.
        // Until then the local profile keeps its old rank.
        const bool isSet = succeeded && reply.status;
        if (isSet) NetDataCenter::getInstance()->getUserInfo().RanksNum = rank;
        if (done) done(isSet);
    };
    Sender::sendMsg_setBasicUserInfo("setRank", {{"RanksNum", rank}}, onSet);
}

// Changes only the number in memory and sends nothing. Menus are notified after the new value is
// in place, and not at all for a delta of 0.
void GameDataBaseManager::addCoin_heapData(int delta) {
    int& present = NetDataCenter::getInstance()->getUserInfo().CoinsNum;
    present = numbers::clampTo<int>(int64_t(present) + delta);
    if (delta != 0) CommonUtils::notifyMenuLayerChangedCoreData();
}
