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

constexpr int rest = 300;  // seconds between two videos
constexpr int maxPerDay = 2;
constexpr const char* takenToday = "DayFreeCoin";
constexpr const char* page = "free";

const NodeClass<FreeAdCoinsNode> freeAdCoinsNode("FreeAdCoinsNode");

int now() { return int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds()); }

}  // namespace

bool FreeAdCoinsNode::shouldShow() {
    if (NetDataCenter::getInstance()->getUserInfo().CoinsNum == 0) return true;
    return SystemOpenConditionMgr::isOpenedByGameCnt_FreeCoinSystem() && KeyValueStore::getInt(takenToday) < maxPerDay;
}

void FreeAdCoinsNode::initAfterLoadFromCsb() {
    LeftItem_abstract::initAfterLoadFromCsb();
    setClickedCallback([this] { watch(); });
    lastTaken = store().getDataForKey(key::freeCoinsTime);
    amount = ResourceItemDataFactory::getRandCoin();
    playAnmDotAnim(Info);
    checkState();
}

// ---- What it looks like

int FreeAdCoinsNode::getLeftTimeToGetCoin() const { return std::max(lastTaken + rest - now(), 0); }

void FreeAdCoinsNode::checkState() {
    find<ui::Text>("coinNum")->setString(std::to_string(amount));
    if (KeyValueStore::getInt(takenToday) >= maxPerDay) return setVisible(false);

    const bool rests = getLeftTimeToGetCoin() > 0;
    const bool ready = !rests && ADSdk::getInstance()->hasVideo(page);
    find<Node>("timeNode")->setVisible(rests);
    find<ui::Button>("BgButton")->setEnabled(!rests);
    showLook(ready);
    if (rests) updateText();
    // Checks again, until the cooldown is over and a video is available.
    if (!ready) after(rests ? 1 : 3, [this] { checkState(); });
}

void FreeAdCoinsNode::showLook(bool ready) {
    const auto dress = [this](const char* node, const char* picture) { find<Node>(node)->setPicture(picture); };
    dress("SpriteBg", ready ? "Riruvudur/MainLayer/Images/Left-Orange-bottom.png"
                            : "Riruvudur/MainLayer/Images/Left-Ash-bottom.png");
    dress("coinSp",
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
    if (!ADSdk::getInstance()->hasVideo(page)) return;
    // Keeps this node alive, so that the coins are granted even if the menu has closed.
    ADSdk::getInstance()->playVideoWithCallBack(
        [kept = RefPtr<FreeAdCoinsNode>(this)](bool watched) {
            if (watched) kept->grant();
        },
        page);
}

void FreeAdCoinsNode::grant() {
    lastTaken = now();
    const Batch batch("FreeAdCoinsNode");
    store().setDataForKey(key::freeCoinsTime, lastTaken);
    GameDataBaseManager::getInstance()->addCoin_network(
        amount, "free",
        [kept = RefPtr<FreeAdCoinsNode>(this)](bool succeeded, bool isEnough) {
            if (succeeded && isEnough) kept->taken();
        },
        {.isShown = true});
}

void FreeAdCoinsNode::taken() {
    KeyValueStore::set(takenToday, KeyValueStore::getInt(takenToday) + 1);
    checkState();
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().freeCoinEvent);
    ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "main_scene_gold"}, {"count", 1}});
}
