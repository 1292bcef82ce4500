// The wallet functions of GameDataBaseManager.

#include <cstdlib>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "kit/Numbers.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/FlyingObjectsMgr.h"
#include "ui/base/Loading.h"

namespace {

using Sender = SocketSendMsgUtils_basicUserInfo;
using OnPaid = GameDataBaseManager::OnPaid;

// A currency whose balance is part of the profile.
struct Currency {
    const char* batch;
    // A plain function pointer, so that `change` can serve both currencies with the same code.
    decltype(&Sender::sendMsg_modifyBasicUserInfo_addForCoinsNum) add;
    const char* event;
    FlyingObjectsMgr::Kind icon;
    EN_RESOURCE_TYPE type;
};

constexpr Currency coins = {"addCoin_network", &Sender::sendMsg_modifyBasicUserInfo_addForCoinsNum, "gold_event",
                            FlyingObjectsMgr::Coin, EN_RESOURCE_TYPE::Coins};
constexpr Currency diamonds = {"addDaimond_network", &Sender::sendMsg_modifyBasicUserInfo_addForDiamondsNum,
                               "gem_event", FlyingObjectsMgr::Gem, EN_RESOURCE_TYPE::Diamonds};

void track(const char* event, int delta) {
    // The sign picks the key and the amount is sent without it: -300 becomes cost 300, and 40
    // becomes get 40.
    ADSdk::getInstance()->trackGameEvent(event, {{delta < 0 ? "cost" : "get", std::abs(delta)}});
}

void show(const ResourceItemData& gained, const ResourceDisplayModel& display) {
    // Payments and zero amounts open no pop-up, even if the display asks for one. `onClose` isn't
    // handed on then either.
    if (!display.isShown || gained.amount <= 0) return;
    ResourceDisplayManager::getInstance()->addRewardsToShow_delayTime(gained, display.onClose);
}

// Shared path of coins and diamonds. The reply is handled in a fixed order: tracking, flying
// icons, reward pop-up, and last the caller's callback, which also runs on failure.
void change(const Currency& currency, int delta, const std::string& reason, const OnPaid& done,
            const ResourceDisplayModel& display) {
    const Batch batch(currency.batch);
    // Captures by value, since the reply may come after the referenced arguments are gone.
    currency.add(reason, delta, [=](bool succeeded, bool isEnough) {
        if (succeeded) track(currency.event, delta);
        // The next main menu animates the gain; one that is open has updated its counter already.
        if (succeeded && delta > 0 && !Loading::isMenuOpen()) {
            FlyingObjectsMgr::getInstance()->addAmount(currency.icon, reason, delta);
        }
        if (succeeded) show({currency.type, delta}, display);
        if (done) done(succeeded, isEnough);
    });
}

}  // namespace

void GameDataBaseManager::addCoin_network(int delta, const std::string& reason, OnPaid done,
                                          ResourceDisplayModel display) {
    change(coins, delta, reason, done, display);
}

void GameDataBaseManager::addDaimond_network(int delta, const std::string& reason, OnPaid done,
                                             ResourceDisplayModel display) {
    change(diamonds, delta, reason, done, display);
}

void GameDataBaseManager::addStored_network(const StoreKey<int>& key, const ResourceItemData& gained, OnPaid done,
                                            ResourceDisplayModel display) {
    // The store takes the new total, not the change. Adding in 64 bits avoids an overflow before
    // the clamp: 2147483647 plus 1 stays at 2147483647 instead of turning negative.
    const int amount = numbers::clampTo<int>(int64_t(store().getNewestDataForKey(key)) + gained.amount);
    store().setDataForKey(key, amount, [=](bool succeeded) {
        if (succeeded) CommonUtils::notifyMenuLayerChangedCoreData();
        if (succeeded) show(gained, display);
        // The balance isn't checked on this path, so `isEnough` is reported as true even when the
        // request fails.
        if (done) done(succeeded, true);
    });
}

// The reason is part of the common signature but isn't used for PK score. A negative delta passes
// through to the stored total and shows no reward.
void GameDataBaseManager::addSnsPkScore_network(int delta, const std::string&, OnPaid done,
                                                ResourceDisplayModel display) {
    const Batch batch("addSnsPkScore_network");
    addStored_network(key::pkScore, {EN_RESOURCE_TYPE::PkScore, delta}, done, display);
}

void GameDataBaseManager::setRankNum_network(int rank, std::function<void(bool)> done) {
    const auto onSet = [=](bool succeeded, const NetModelSpace::SetBasicUserInfo& reply) {
        // A delivered reply can still refuse the change, so both flags count. The local rank is
        // written only after that, and `done` gets the combined result.
        const bool isSet = succeeded && reply.status;
        if (isSet) NetDataCenter::getInstance()->getUserInfo().RanksNum = rank;
        if (done) done(isSet);
    };
    Sender::sendMsg_setBasicUserInfo("setRank", {{"RanksNum", rank}}, onSet);
}

void GameDataBaseManager::addCoin_heapData(int delta) {
    int& balance = NetDataCenter::getInstance()->getUserInfo().CoinsNum;
    // The reference writes straight into the user info. As above, the sum is made in 64 bits and
    // clamped to the range of int.
    balance = numbers::clampTo<int>(int64_t(balance) + delta);
    // A zero delta changes nothing, so the menu isn't told.
    if (delta != 0) CommonUtils::notifyMenuLayerChangedCoreData();
}
