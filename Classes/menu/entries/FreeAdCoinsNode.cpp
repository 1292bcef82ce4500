/*
 * Offers a random amount of coins for a video, limited by a cooldown and a daily count.
 * checkState() draws the entry and keeps scheduling itself until a video can be watched. A tap
 * then leads through watch() and grant() to a network request, and its success through onGranted()
 * back to checkState(). The time of the last video is kept in store(), the count in KeyValueStore.
 */
#include "menu/entries/FreeAdCoinsNode.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/KeyValueStore.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

constexpr int cooldown = 300;  // seconds between two videos
constexpr int maxPerDay = 2;
constexpr const char* countKey = "DayFreeCoin";
constexpr const char* videoPage = "free";

const NodeClass<FreeAdCoinsNode> freeAdCoinsNode("FreeAdCoinsNode");

int now() { return int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds()); }

}  // namespace

bool FreeAdCoinsNode::shouldShow() {
    // Lets a player without coins see the entry before its system is unlocked. checkState() still
    // hides it when the day's videos are used up.
    if (NetDataCenter::getInstance()->getUserInfo().CoinsNum == 0) return true;
    return SystemOpenConditionMgr::isOpenedByGameCnt_FreeCoinSystem() && KeyValueStore::getInt(countKey) < maxPerDay;
}

void FreeAdCoinsNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    setClickedCallback([this] { watch(); });
    lastTaken = store().getDataForKey(key::lastFreeCoins);
    // Drawn once for each node, so the number on the entry is the one that grant() pays out.
    amount = ResourceItemDataFactory::getRandCoin();
    playAnmDotAnim(Info);
    checkState();
}

// ---- State

int FreeAdCoinsNode::getLeftTimeToGetCoin() const { return std::max(lastTaken + cooldown - now(), 0); }

// The chain of checks ends as soon as the entry is ready or hidden; onGranted() starts it again
// for the next cooldown.
void FreeAdCoinsNode::checkState() {
    find<ui::Text>("coinNum")->setString(std::to_string(amount));
    if (KeyValueStore::getInt(countKey) >= maxPerDay) return setVisible(false);

    // If the last video was at 1000 and it is 1120 now, 1000 + 300 - 1120 leaves 180 seconds. From
    // 1300 on the result is 0.
    const bool isCoolingDown = getLeftTimeToGetCoin() > 0;
    const bool ready = !isCoolingDown && ADSdk::getInstance()->hasVideo(videoPage);
    find<Node>("timeNode")->setVisible(isCoolingDown);
    // Stays enabled when only the video is missing; watch() ignores the tap in that case.
    find<ui::Button>("BgButton")->setEnabled(!isCoolingDown);
    showState(ready);
    if (isCoolingDown) updateText();
    // Checks again, until the cooldown is over and a video is available.
    if (!ready) after(isCoolingDown ? 1 : 3, [this] { checkState(); });
}

void FreeAdCoinsNode::showState(bool ready) {
    const auto setPicture = [this](const char* node, const char* picture) { find<Node>(node)->setPicture(picture); };
    setPicture("SpriteBg", ready ? "Riruvudur/MainLayer/Images/Left-Orange-bottom.png"
                                 : "Riruvudur/MainLayer/Images/Left-Ash-bottom.png");
    setPicture("coinSp",
               ready ? "Riruvudur/ShareRes/res/IconCoin.png" : "Riruvudur/MainLayer/Images/smallicon_coin-gray.png");
    find<Node>("freeText")->setOpacity(ready ? 255 : 200);
    find<ui::Text>("coinNum")->setTextColor(ready ? Color4B{255, 255, 255, 255} : Color4B{76, 69, 59, 255});
    showDot(ready);
}

void FreeAdCoinsNode::updateText() {
    find<ui::Text>("timeText")
        ->setString(CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(getLeftTimeToGetCoin()));
}

// ---- The video and its coins

void FreeAdCoinsNode::watch() {
    if (!ADSdk::getInstance()->hasVideo(videoPage)) return;
    // Keeps this node alive, so that the coins are granted even if the menu has closed.
    ADSdk::getInstance()->playVideoWithCallBack(
        [kept = RefPtr<FreeAdCoinsNode>(this)](bool watched) {
            // A video that was broken off grants nothing and starts no cooldown.
            if (watched) kept->grant();
        },
        videoPage);
}

// The cooldown starts with the request, not with its answer, so it also runs if the coins can't be
// added. The batch stays in scope over both the stored time and the coins.
void FreeAdCoinsNode::grant() {
    lastTaken = now();
    const Batch batch("FreeAdCoinsNode");
    store().setDataForKey(key::lastFreeCoins, lastTaken);
    GameDataBaseManager::getInstance()->addCoin_network(
        amount, "free",
        [kept = RefPtr<FreeAdCoinsNode>(this)](bool succeeded, bool isEnough) {
            if (succeeded && isEnough) kept->onGranted();
        },
        {.isShown = true});
}

void FreeAdCoinsNode::onGranted() {
    // Counted only after success, so a failed request doesn't use up one of the day's videos. It
    // must come before checkState(), which hides the entry once the count reaches maxPerDay.
    KeyValueStore::set(countKey, KeyValueStore::getInt(countKey) + 1);
    checkState();
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().freeCoinEvent);
    ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "main_scene_gold"}, {"count", 1}});
}
