/*
 * Shows rewards under an animated title, then a hint, and closes on a tap. openChest() may play a
 * chest animation first, while the window is still empty; displayResource() then fills it. Taps on
 * the panel work only from showBtns() on, when the tiles have popped up.
 */
#include "economy/rewards/ResourceDisplayLayer.h"

#include <utility>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Input.h"
#include "engine/ui/Text.h"
#include "ui/base/LoadEffect.h"

void ResourceDisplayLayer::onEnter() {
    CommonRewardLayer::onEnter();
    SoundControl::sharedCenter()->myPlayEffect("ChestReward");
}

void ResourceDisplayLayer::openChest(const std::string& chestPicture) {
    // The pointer is weak, so it becomes null once the animation has deleted itself.
    if (openingChest) return;  // several chests share one animation
    constexpr float secondsToSound = 0.75f;
    after(secondsToSound, [] { SoundControl::sharedCenter()->myPlayEffect("ChestOpen"); });
    const RefPtr<LoadEffect> chest = LoadEffect::create("Riruvudur/Chest/ChestOpening.csb");
    // The open picture is found by name: "Gold.png" becomes "GoldOpen.png".
    const std::string name = chestPicture.substr(0, chestPicture.rfind('.'));
    find<Node>(chest, "Closed")->setPicture(chestPicture);
    find<Node>(chest, "Open")->setPicture(name + "Open.png");
    chest->setPosition(Rect{{}, Director::In().getWinSize()}.middle());
    // The negative order puts the chest behind the layer's other children.
    addChild(chest, -1);
    openingChest = chest;
    chest->playThenDelete("play");
}

void ResourceDisplayLayer::displayResource(const std::vector<ResourceItemData>& items) {
    loadAllReward(items);
    const RefPtr<LoadEffect> title = LoadEffect::create("GameOver/CommonRewardTitle.csb");
    title->setPositionY(-52);
    find<Node>("titleNode")->addChild(title);
    setTextWithLanguage(find<ui::Text>(title, "text"), text::rewards);
    // Made transparent instead of invisible, because startShowReward() sets the visibility later
    // and would bring it back.
    find<Node>("rewardText")->setOpacity(0);  // the title says the same
    title->play("play");
    after(0.25f, [this] { startPlayAnimation([this] { showBtns(); }); });
}

void ResourceDisplayLayer::showBtns() {
    const RefPtr<LoadEffect> hint = LoadEffect::create("GameOver/ClickToContinue.csb");
    find<Node>("btnNode")->addChild(hint);
    hint->play("play");
    onTap("clickPanel", [this] { closeFunc(); });
}

void ResourceDisplayLayer::closeFunc() {
    // Keeps the layer alive to the end of this method, even if the callback or leave() drops the
    // last other reference.
    const RefPtr<ResourceDisplayLayer> kept = this;
    // Taken out before the call, so a second close can't run it again. It runs before leave(),
    // while the layer is still in the scene.
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
    leave();
    // A button with a price may lie below, and a player who taps quickly through several rewards would press it.
    Input::In().ignoreSecondTap(2);
}
