/*
 * Queue steps for compensation, ranking and the shop hint. They don't use show, but hand nextStep
 * to the layer or request as its callback, so the queue waits until that is called. The last step
 * ends the queue and calls nothing.
 */
#include "menu/popups/CheckPopUpItems.h"

#include <utility>

#include "economy/equip/EquipCompensateTools.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "match/tutorial/TutorialSystem.h"
#include "social/NetRankDataMgr.h"
#include "social/NetRankSummaryLayer.h"

namespace {

bool hasFinishedTutorial() { return TutorialSystem::In().getStep() == TutorialSystem::Finished; }

}  // namespace

void CheckPopUpItem_Compose::doSomething() {
    EquipCompensateTools::getInstance()->showCompensateUI([this] { nextStep(); });
}

void CheckPopUpItem_NetRankChanged::doSomething() {
    const bool isShown = hasFinishedTutorial() && SystemOpenConditionMgr::isOpenedByGameCnt_NetRankSystem() &&
                         NetRankDataMgr::getInstance()->isNetRankChanged();
    if (!isShown) return nextStep();
    openPopUp(NetRankSummaryLayer::create(EN_NET_RANK_SUMMARY_TYPE::RankChanged, [this] { nextStep(); }));
}

// The server reports the end of a season. If that message was missed, requests the list once more.
void CheckPopUpItem_NetRankSummary::doSomething() {
    NetRankDataMgr* const ranks = NetRankDataMgr::getInstance();
    // While seconds are left, the exchange isn't evaluated, so a running season doesn't use up the
    // single repeated request. As the item is static, that request is made once per program run.
    if (hasFinishedTutorial() && ranks->shouldShowNetRankSummary()) {
        openPopUp(NetRankSummaryLayer::create(EN_NET_RANK_SUMMARY_TYPE::SeasonOver, [this] { nextStep(); }));
    } else if (ranks->getLeftSeconds() > 0 || std::exchange(hasRequestedAgain, true)) {
        nextStep();
    } else {
        // The result is ignored: the queue goes on even after a failure.
        ranks->init_network([this](bool) { nextStep(); });
    }
}

void CheckPopUpItem_FinalStep::doSomething() {
    if (!SystemOpenConditionMgr::isOpenedByGameCnt_ShopSystem()) return;
    if (!KeyValueStore::getBool("dailyShopEnterTipsShowed")) Events::In().dispatch("Event_ShowDailyEquipTips");
}
