/*
 * Runs the countdown of the menu's offers and leaves its length, its end and the tap to the
 * subclasses. countDown() shows the time left and repeats every second until it is 0, then calls
 * onTimeOver() once. The league's pack then leaves the row, while the starter pack only loses its
 * timer. The start of the starter pack is stored, so reloading the entry doesn't restart its day.
 */
#include "menu/entries/OfferNode.h"

#include <algorithm>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "economy/league/PackOffers.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "engine/ui/Text.h"
#include "gifts/Gift2021Layer.h"
#include "gifts/NewcomerGiftLayer.h"
#include "simulation/Global.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr int starterSeconds = 86400;

const NodeClass<PkgNode> pkgNode("PkgNode");
const NodeClass<StarterPkgNode> starterPkgNode("StarterPkgNode");

// The start is stored as text. The code below takes 0 to mean that no start has been stored yet.
long long getStarterPackStart() { return stringToLL(store().getNewestDataForKey(key::starterPackStart)); }

}  // namespace

void OfferNode::initAfterLoadFromCsb() {
    onTap("BottomButton", [this] { btnClicked(); });
    const RefPtr<LoadEffect> light = LoadEffect::createEffect("VFX_Light.csb");
    light->setScale(0.28f);
    light->playLoop("Loop");
    addChild(light, -1);
    countDown();
}

void OfferNode::countDown() {
    const int left = getLeftTimeInSeconds();
    find<ui::Text>("TextTimer")->setString(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(left));
    // In the next step, because the row is still being built.
    left > 0 ? after(1, [this] { countDown(); }) : after(0, [this] { onTimeOver(); });
}

// ---- The pack of a league

bool PkgNode::shouldShow() { return PackOffers::getRankPack(); }
int PkgNode::getLeftTimeInSeconds() const { return PackOffers::getSecondsLeft(); }
// The parent is the cell that the container made for this entry; removing it takes the slot out of
// the row as well as the button.
void PkgNode::onTimeOver() { getParent()->removeFromParent(); }
void PkgNode::btnClicked() { openPopUp(Gift2021Layer::create(Gift2021Layer::IAPPack)); }

// ---- The starter pack

bool StarterPkgNode::shouldShow() { return SystemOpenConditionMgr::isOpenedByGameCnt_StartPkgSystem(); }

// The day begins when the player first sees the entry.
void StarterPkgNode::initAfterLoadFromCsb() {
    const std::string now = std::to_string(Global::getTimeNowSecondsSince1970_COMMON());
    // Written only once, and before the base class starts the countdown: with a start of 0 the
    // time would already be over.
    if (getStarterPackStart() == 0) store().setDataForKey(key::starterPackStart, now, nullptr, false);
    OfferNode::initAfterLoadFromCsb();
}

int StarterPkgNode::getLeftTimeInSeconds() const {
    const long long end = getStarterPackStart() + starterSeconds;
    // With a start of 1000000 and a time of 1050000, 36400 seconds are left. The clamp gives 0
    // after the end and at most one day if the clock is behind the start.
    return int(std::clamp<long long>(end - Global::getTimeNowSecondsSince1970_COMMON(), 0, starterSeconds));
}

void StarterPkgNode::onTimeOver() { find<Node>("TextTimer")->setVisible(false); }
void StarterPkgNode::btnClicked() { openPopUp(NewcomerGiftLayer::create()); }
