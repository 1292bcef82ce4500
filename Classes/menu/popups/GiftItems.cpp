/*
 * Queue steps for the gifts. Each tests whether its gift is due, then opens its layer or passes
 * on. The offline and lottery steps only read their flags for having been shown, while the skin
 * step also sets its own.
 */
#include "menu/popups/GiftItems.h"

#include "economy/league/SystemOpenConditionMgr.h"
#include "gifts/LotteryTurntable2023Layer.h"
#include "gifts/MaxGift2023Layer.h"
#include "gifts/Offline2023Layer.h"
#include "gifts/SignIn2020.h"
#include "kit/KeyValueStore.h"
#include "progress/events/ActivityConfigDataSingleton.h"

using Gates = SystemOpenConditionMgr;

void CheckPopUpItem_SignIn::doSomething() {
    const bool isDue = Gates::isOpenedByGameCnt_SignInSystem() && SignIn2020::hasGift();
    isDue ? show(SignIn2020::create()) : nextStep();
}

void CheckPopUpItem_offlineReward::doSomething() {
    // The offline time starts with the first visit, even if the reward isn't opened.
    if (Gates::isOpenedByGameCnt_StartPkgSystem()) OfflineDataSingleton::InitOfflineTime([](bool) {});
    // The offline reward shares the gate of the start package, so both the clock and the pop-up
    // wait for it.
    const bool isDue = Gates::isOpenedByGameCnt_StartPkgSystem() && OfflineDataSingleton::isRewardReady() &&
                       !KeyValueStore::getBool("hasShowOfflineReward");
    isDue ? show(Offline2023Layer::create()) : nextStep();
}

void CheckPopUpItem_Lottery::doSomething() {
    // With dailyGameCnt at 0 the wheel is held back; from 1 on it is due until its flag is set.
    const bool isDue = Gates::isOpenedByGameCnt_Lottery2021() && KeyValueStore::getInt("dailyGameCnt") > 0 &&
                       !KeyValueStore::getBool("hasShowLottry");
    isDue ? show(LotteryTurntable2023Layer::create()) : nextStep();
}

// If the event's pop-up is open already, the queue ends here.
void CheckPopUpItem_SkinGift::doSomething() {
    constexpr const char* shownToday = "SkinGift2023Showed";
    const bool isOpen = ActivityConfigDataSingleton::getInstance()->IsOpenGiftSkinActivity2023() > 0;
    if (!isOpen || KeyValueStore::getBool(shownToday)) return nextStep();
    // Stored before the check below, so the event also counts as shown when its layer was already
    // open.
    KeyValueStore::set(shownToday, true);
    if (!MaxGift2023Layer::Inst) show(MaxGift2023Layer::create());
}
