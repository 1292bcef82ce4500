/*
 * Gives the small buttons of the menu their taps and badges. The base class finds the dot and
 * binds the button that getButtonName() names; subclasses run that first, then tie a badge to an
 * event and set what a tap opens. The shop and the ranks set no callback themselves and rely on
 * their owner for it. The static shouldShow() functions ask the unlock conditions, so they can be
 * called before an entry is loaded.
 */
#include "menu/entries/LeftItem_abstract.h"

#include "core/texts_generated.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/shop/MenuShopData2022.h"
#include "engine/loop/Events.h"
#include "gifts/LotteryTurntable2023Layer.h"
#include "gifts/Offline2023Layer.h"
#include "kit/KeyValueStore.h"
#include "ui/base/CsbNodeRegistMgr.h"
#include "ui/dialogs/Tips.h"

using Gates = SystemOpenConditionMgr;

namespace {

const NodeClass<ShopNode> shopNode("ShopNode");
const NodeClass<SnsNode> snsNode("SnsNode");
const NodeClass<LotteryNode> lotteryNode("LotteryNode");
const NodeClass<OfflineNode> offlineNode("OfflineNode");

}  // namespace

void LeftItem_abstract::initAfterLoadFromCsb() {
    // bindBadge() works on this dot, so subclasses must call this method before it.
    setDot(find<Node>("ANM_Dot_Info"));
    onTap(getButtonName(), [this] { btnClicked(); });
}

void LeftItem_abstract::btnClicked() {
    // Looked up at the time of the tap, so the callback may be set or replaced after loading.
    // Without one, a tap does nothing.
    if (clickedCallback) clickedCallback();
}

void LeftItem_abstract::bindBadge(const char* event, std::function<bool()> shouldShowBadge) {
    // One closure serves both cases: it is called directly for the first state, then by the event.
    // It holds the condition itself, not a result, so the badge follows the state at each event.
    const auto update = [this, shouldShowBadge = std::move(shouldShowBadge)](void*) { showDot(shouldShowBadge()); };
    playAnmDotAnim(Info);
    update(nullptr);
    Events::In().listen(event, update, this);
}

// ---- Shop

bool ShopNode::shouldShow() { return Gates::isOpenedByGameCnt_ShopSystem(); }

void ShopNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    bindBadge("CheckShopRedPoint", MenuShopData2022::dayHasFreeItem);
    Events::In().listen(
        "Event_ShowDailyEquipTips", [this](void*) { showDailyEquipTips(); }, this);
}

void ShopNode::showDailyEquipTips() {
    KeyValueStore::set("dailyShopEnterTipsShowed", true);
    const RefPtr<Tips> tips = Tips::create();
    tips->setPosition({0, -45});
    addChild(tips, 999);
    getParent()->setLocalZOrder(1);  // or the entries below would cover it
    tips->setTips(Tips::Beside, text::dealsAreIn, 0.5f, 3);
}

// ---- Gifts

bool LotteryNode::shouldShow() { return Gates::isOpenedByGameCnt_Lottery2021(); }

void LotteryNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    bindBadge("CheckLotteryRedPoint", [] { return LotteryTurntable2023DataSingleton::allowFreeOrSeeAd(false); });
    setClickedCallback([] { openPopUp(LotteryTurntable2023Layer::create()); });
}

bool OfflineNode::shouldShow() { return Gates::isOpenedByGameCnt_StartPkgSystem(); }

void OfflineNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    bindBadge(OfflineDataSingleton::redPointEvent, OfflineDataSingleton::isShowRedPoint);
    setClickedCallback([] { openPopUp(Offline2023Layer::create()); });
}

// ---- The others

bool SnsNode::shouldShow() { return Gates::isOpenedByGameCnt_NetRankSystem(); }
