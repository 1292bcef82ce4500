/*
 * Leads from a tap on the wheel to the prize. Both buttons end in spin(), one of them after a
 * video; it draws the prize, turns the wheel to it and passes on to onStopped(), which hands it
 * out. Lottery knows what is won and how long to wait, and refresh() reads that anew each second.
 * The screen's own state is isSpinning, which locks the spin and close buttons until
 * setSpinning(false).
 */
#include "dormant/gifts/LayerLottery2021.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "dormant/gifts/Lottery.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/KeyValueStore.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<LotteryRewardItem> lotteryRewardItem("LotteryRewardItem");

constexpr const char* videoPage = "free";
constexpr const char* tutorialKey = "LayerLottery2021Tutorial";

}  // namespace

void LotteryRewardItem::refrehUIWithModel(const ResourceItemData& reward) {
    Node* const picture = find<Node>("SpriteBg");
    switch (reward.resourceType) {
        case EN_RESOURCE_TYPE::Chest:
            picture->setPicture(ResourceItemDataFactory::getChestModel(reward.chestId).getChestFileName());
            picture->setScale(0.6f);
            break;
        case EN_RESOURCE_TYPE::Diamonds: picture->setPicture("2021Lottery/gem-.png"); break;
        case EN_RESOURCE_TYPE::Coins: picture->setPicture("2021Lottery/coin-.png"); break;
        // Other kinds of reward leave the item as the scene file made it, the count included.
        default: return;
    }
    find<ui::Text>("CountText")->setString("+" + std::to_string(reward.amount));
}

bool LayerLottery2021::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2021Lottery/LayerLottery2021.csb", true);
    onTap("FreeLotteryButton", [this] { spin(); });
    onTap("VideoLotteryButton", [this] { spinForVideo(); });
    play(find<Node>("HandTipsNode"), "loop", true);
    showPrizes();
    // Called once by hand, so that the screen is right before the first tick, a second later.
    refresh();
    schedule([this](float) { refresh(); }, "refresh", 1);
    return true;
}

void LayerLottery2021::showPrizes() {
    const std::vector<ResourceItemData> rewards = Lottery::getRewards();
    for (size_t i = 0; i < rewards.size(); ++i) {
        // The scene needs a node for each reward, counted from Item0; getRewards() returns no more
        // than Lottery::prizes of them.
        find<LotteryRewardItem>("Item" + std::to_string(i))->refrehUIWithModel(rewards[i]);
    }
}

void LayerLottery2021::refresh() {
    const int spinsLeft = Lottery::getLeftReward(), seconds = Lottery::getLeftTimeToDraw();
    // A spin needs three things: the pause is over, a prize is left and nothing is turning. The
    // two buttons below divide mayDraw by isFree, so they are never enabled together.
    const bool isFree = Lottery::isCurrentFreeDraw(), mayDraw = seconds == 0 && spinsLeft > 0 && !isSpinning;
    const bool hasVideo = ADSdk::getInstance()->hasVideo(videoPage);
    const std::string count =
        getStringWithId(text::triesLeft) + ": " + std::to_string(spinsLeft) + "/" + std::to_string(Lottery::prizes);
    find<ui::Text>("LeftCountText")->setString(spinsLeft ? count : getStringWithId(text::doneForToday));
    for (int i = 0; i < Lottery::prizes; ++i) {
        find<Node>("CollectedSprite" + std::to_string(i))->setVisible(Lottery::isRewardGetted(i));
    }
    // With 45 seconds to wait just this node shows; at 0 it gives way to one of the needles, or to
    // none when a paid spin has no prize left.
    find<Node>("wait")->setVisible(seconds > 0);
    find<ui::Text>("timeText")->setString(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(seconds));
    find<Node>("FreeNeedle")->setVisible(seconds == 0 && isFree);
    find<Node>("VideoNeedle")->setVisible(seconds == 0 && !isFree && spinsLeft > 0);
    find<Node>("VideoNeedle")
        ->setPicture(std::string("Riruvudur/2021Lottery/pointer-") + (hasVideo ? "orange.png" : "gray.png"));
    find<ui::Button>("FreeLotteryButton")->setEnabled(mayDraw && isFree);
    find<ui::Button>("VideoLotteryButton")->setEnabled(mayDraw && !isFree && hasVideo);
    // The hand points at the free button until spin() has stored the key for the first time.
    find<Node>("HandTipsNode")->setVisible(mayDraw && isFree && KeyValueStore::getInt(tutorialKey) < 1);
}

// ---- A spin

// Keeps the screen alive: a player who has watched the video gets the prize even if it was closed meanwhile.
void LayerLottery2021::spinForVideo() {
    // Locked before the video starts, so that no second tap gets through. The callback has to
    // unlock it on each path: at once if the video wasn't watched, otherwise by way of spin().
    setSpinning(true);
    ADSdk::getInstance()->playVideoWithCallBack(
        [self = RefPtr<LayerLottery2021>(this)](bool isWatched) {
            if (!isWatched) return self->setSpinning(false);
            ADSdk::getInstance()->sendAdjustEvent(Settings::In().lotteryVideoEvent);
            ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "lottery"}, {"count", 1}});
            self->spin();
        },
        videoPage);
}

void LayerLottery2021::spin() {
    constexpr float fullTurns = 4 * 360, degreesPerSecond = 720;
    // The prize is settled before anything moves; the wheel just acts it out.
    const int prize = Lottery::drawOnce();
    // A negative number means that there is nothing to draw. The lock that spinForVideo() may have
    // set must be undone here.
    if (prize < 0) return setSpinning(false);
    // After a video the screen may be closed. Its actions would no longer run and onStopped()
    // wouldn't come, so the prize is handed out at once.
    if (!isRunning()) return Lottery::distributeReward(prize, nullptr);
    KeyValueStore::set(tutorialKey, 1);
    setSpinning(true);
    SoundControl::sharedCenter()->myPlayEffect("slot_spin");
    // Four turns, less the fields before the prize. With five prizes, number 2 would give 1440 -
    // 72 * 2 = 1296 degrees, which take 1.8 seconds.
    const float angle = fullTurns - 360.0f / Lottery::prizes * float(prize);
    Node* const roller = find<Node>("RollerSprite");
    // rotateTo() aims at an absolute angle, so without this the next spin would start at the last
    // prize and hardly turn.
    roller->setRotation(0);
    roller->runAction(act::sequence({act::easeSineInOut(act::rotateTo(angle / degreesPerSecond, angle)),
                                     act::call([this, prize] { onStopped(prize); })}));
}

void LayerLottery2021::onStopped(int prize) {
    SoundControl::sharedCenter()->myPlayEffect("slot_hit");
    Node* const light = find<Node>("Hightlight");
    const auto grant = [this, prize] {
        // The lock stays until the answer comes, and is lifted whether it succeeded or not.
        // ifAlive() drops the answer if the screen is gone by then.
        Lottery::distributeReward(prize, ifAlive(this, [this](bool) { setSpinning(false); }));
    };
    light->runAction(act::sequence({act::show(), act::blink(0.75f, 3), act::hide(), act::call(grant)}));
}

void LayerLottery2021::setSpinning(bool on) {
    // Set before refresh(), which reads it to enable or lock the spin buttons.
    isSpinning = on;
    find<ui::Button>("CloseButton")->setEnabled(!on);
    refresh();
}
