/*
 * Runs the retry offer from opening to a single decision. A video, a diamond payment or the close
 * button each lead to decide, which leaves the layer and then reports the choice. While a video or
 * payment is in progress the buttons are disabled, and a failed attempt enables them again. The
 * number of earlier tries sets both the price and the shown bonus.
 */
#include "match/hud/TryAgainLayer.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/loop/Events.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"

namespace {

constexpr const char* videoPage = "failed";

}  // namespace

bool TryAgainLayer::init(int tries, DecisionCallback callback) {
    if (!BaseLayer::init()) return false;
    onDecided = std::move(callback);
    triesSoFar = tries;
    // The third try costs 30 diamonds.
    diamondPrice = tries * 10;
    // Read once: a video that becomes available later doesn't enable the button.
    videoAvailable = ADSdk::getInstance()->getSwitchCn("incentive_ad") && ADSdk::getInstance()->hasVideo(videoPage);
    // Continues the countdown that watchVideoCallBack paused.
    Events::notifications().listen(
        "AdClosed", [this](void*) { resume(); }, this);
    initRootNode("TryAgainDiamondPopUp.csb", true);
    bindUI();
    startCountDown();
    return true;
}

void TryAgainLayer::bindUI() {
    setTextWithLanguage(find<ui::Text>("freeText"), text::free, 30);
    find<ui::Text>("diamondNumText")->setString("x" + std::to_string(diamondPrice));
    showBonus("propText1", text::speedBonus);
    showBonus("propText2", text::staminaBonus);
    const Node* title = find<Node>("Txt_Title");
    find<Node>("timeTxt")->setPositionX(title->getPosition().x + title->getContentSize().width / 2 + 20);

    onTap("videoBtn", [this] { watchVideoCallBack(); });
    onTap("diamondBtn", [this] { diamaondRetryCallBack(); });
    onTap("CloseBtn", [this] { decide(false); });
    setOffersEnabled(true);
    if (videoAvailable) ADSdk::getInstance()->sendAdjustEvent(Settings::In().retryOfferEvent);
}

void TryAgainLayer::showBonus(const std::string& name, int textId) {
    // One try gives 1 * 10 + 10 = 20%; from nine tries on it stays at 100%.
    const std::string bonus = "+" + std::to_string(std::min(triesSoFar * 10 + 10, 100)) + "%";
    auto* const text = find<ui::Text>(name);
    setTextWithLanguage(text, textId, 30);
    text->setString(fillText(getStringWithId(textId), {bonus}));
}

void TryAgainLayer::setOffersEnabled(bool on) {
    // The video button stays disabled without a video, even when the other offers come back.
    find<ui::Button>("videoBtn")->setEnabled(on && videoAvailable);
    find<ui::Button>("diamondBtn")->setEnabled(on);
    find<ui::Button>("CloseBtn")->setEnabled(on);
}

void TryAgainLayer::decide(bool again) {
    // Taken out of the member first, because leave may destroy this layer before the callback
    // runs.
    const DecisionCallback callback = std::move(onDecided);
    leave();
    callback(again);
}

// ---- The countdown. It pauses with the layer while a video plays.

void TryAgainLayer::startCountDown() {
    find<ui::Text>("timeTxt")->setString(std::to_string(secondsLeft));
    const auto second = act::sequence({act::delay(1), act::call([this] { countDown(); })});
    // The repeat count is fixed here, at 5, although countDown lowers secondsLeft later. The last
    // step comes after about 5.2 s.
    runAction(act::sequence({act::delay(0.2f), act::repeat(second, secondsLeft)}));
}

void TryAgainLayer::countDown() {
    auto* const time = find<ui::Text>("timeTxt");
    time->runAction(act::sequence({act::scaleTo(0.2f, 1.4f), act::scaleTo(0.2f, 1)}));
    // Shows 4, 3, 2, 1 and then an empty text; only that last step goes on to reveal the close
    // button.
    time->setString(--secondsLeft > 0 ? std::to_string(secondsLeft) : "");
    if (secondsLeft > 0) return;

    Node* const close = find<Node>("CloseBtn");
    close->setVisible(true);
    close->setScale(0);
    close->runAction(act::sequence({act::scaleTo(0.3f, 1.2f), act::scaleTo(0.2f, 1)}));
}

// ---- Paying

void TryAgainLayer::watchVideoCallBack() {
    setOffersEnabled(false);
    pause();
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().retryVideoEvent);
    // The player may answer after the layer is gone; ifAlive then drops the call.
    const auto finished = ifAlive(this, [this](bool watched) { watchVideoFinished(watched); });
    ADSdk::getInstance()->playVideoWithCallBack(finished, videoPage);
}

void TryAgainLayer::watchVideoFinished(bool watched) {
    if (!watched) {
        setOffersEnabled(true);
        return resume();
    }
    KeyValueStore::set("videoRetryTimes", KeyValueStore::getInt("videoRetryTimes") + 1);
    ADSdk::getInstance()->trackEvent("ad_play", {{"ad_type", "retry"}, {"count", 1}});
    decide(true);
}

void TryAgainLayer::diamaondRetryCallBack() {
    setOffersEnabled(false);
    const auto paid = ifAlive(this, [this](bool succeeded, bool isEnough) { diamondsPaid(succeeded, isEnough); });
    // A negative amount takes diamonds away. The retry waits for the answer in diamondsPaid.
    GameDataBaseManager::getInstance()->addDaimond_network(-diamondPrice, "game_restart", paid);
}

void TryAgainLayer::diamondsPaid(bool succeeded, bool isEnough) {
    if (succeeded && isEnough) {
        ADSdk::getInstance()->sendAdjustEvent(Settings::In().retryDiamondEvent);
        return decide(true);
    }
    setOffersEnabled(true);
    // A failed request with enough diamonds just enables the offers again, without this popup.
    if (!isEnough) IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds();
}
