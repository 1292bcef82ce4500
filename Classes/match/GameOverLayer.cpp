/*
 * Shows the result of a match with its rewards and leads the player out of it. A settled batch
 * decides what appears: on success the title, the skill progress, the rewards and then the buttons
 * follow one another, while a failure brings up only the button for leaving. With two buttons, the
 * second offers another try or doubled rewards in return for a watched video. The reward list,
 * skill data and retry function must be in place before the display reaches them. Leaving goes
 * through the function in the current mode's row.
 */
#include "match/GameOverLayer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/host/InterstitialAdsManager.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/scene/SceneFile.h"
#include "engine/tree/ProgressTimer.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "match/GameModes.h"
#include "ui/base/AnimProgressTo.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr float rewardsDelay = 0.5f, leaveDelay = 4;
constexpr const char* oneButton = "GameOver/CommonGetBtn.csb";
constexpr const char* twoButtons = "GameOver/DoubleGetBtn.csb";

RefPtr<LoadEffect> addEffect(Node* place, const char* file) {
    const RefPtr<LoadEffect> effect = LoadEffect::create(file);
    place->addChild(effect);
    return effect;
}

}  // namespace

bool GameOverLayer::init(bool win) {
    // Chooses the title and the kind of advertisement later, and decides whether doubling is
    // possible.
    won = win;
    return ResourceDisplayLayer::init();
}

// ---- Rewards

void GameOverLayer::settle(const std::string& name, const std::function<void()>& change) {
    // The variable has to stay although nothing reads it: the batch lives until the end of this
    // method and so spans everything that change does.
    const Batch batch(name, ifAlive(this, [this](bool succeeded) { onSettled(succeeded); }));
    change();
}

void GameOverLayer::onSettled(bool succeeded) {
    if (succeeded) return startShowReward();
    // Without a successful batch no rewards are shown, and neither doubling nor a retry is
    // offered.
    showButtons(oneButton);
}

void GameOverLayer::startShowReward() {
    addEffect(find<Node>("titleNode"), "GameOver/gameoOverTitle.csb")->play(won ? "win" : "lose");
    after(rewardsDelay, [this] {
        // Comes before the rewards are loaded, because it resizes and moves the panel that holds
        // them.
        if (showSkill) showSkill();
        // A copy, so that entries with an amount of 0 are hidden on screen but remain in the
        // rewards themselves.
        std::vector<ResourceItemData> shown = rewards;
        std::erase_if(shown, [](const ResourceItemData& item) { return item.amount == 0; });
        loadAllReward(shown);
        startPlayAnimation([this] { showBtns(); });
    });
}

// Only remembers what to show; startShowReward runs it after its delay. Progress ends at 100 at
// most: a rise from 95 to 108 is shown as 95 to 100.
void GameOverLayer::setSkillData(const std::string& emptyIcon, const std::string& fullIcon, int from, int to) {
    showSkill = [=, this] {
        fillSkill(emptyIcon, fullIcon, float(from), float(std::min(to, 100)));
        makeRoomForSkill();
    };
}

void GameOverLayer::fillSkill(const std::string& emptyIcon, const std::string& fullIcon, float from, float to) {
    const RefPtr<LoadEffect> skill = addEffect(find<Node>("skillNode"), "Riruvudur/GameOver/SkillProgressNode.csb");
    skill->playLoop("loop");
    auto* const icon = find<Sprite>(skill, "skillBg");
    icon->setPicture(emptyIcon);

    const RefPtr<ProgressTimer> level = ProgressTimer::create(Picture::find(fullIcon));
    level->setMidpoint({0, 0});
    level->setBarChangeRate({0, 1});
    level->setScale(1.3f);
    level->setPosition(icon->getPosition());
    find<Node>(skill, "skill")->addChild(level);

    auto* const percents = find<ui::Text>(skill, "percentText");
    const RefPtr<AnimProgressFromTo> rise = AnimProgressFromTo::create(1, from, to);
    // The decimals are cut off, so 47.9 reads "47%". The text belongs to the same effect as the
    // node that runs the action.
    rise->addPercentEvent([percents](float percent) { percents->setString(std::to_string(int(percent)) + "%"); });
    level->runAction(rise);
}

void GameOverLayer::makeRoomForSkill() {
    Node* const panel = find<Node>("rewardPanel");
    constexpr float size = 0.7f;
    // The width is divided by the scale so that the shrunken panel still covers the layer: a layer
    // 1680 wide needs 2400, and 2400 * 0.7 is 1680 again. The minimum is 2000.
    panel->setContentSize({std::max(2000.f, getContentSize().width / size), 212});
    SceneFile::doLayout(*panel);
    panel->setScale(size);
    panel->setPositionY(250);
    Node* const place = find<Node>("btnNode");
    // Relative to the current place, so a second call would push the buttons down by another 30.
    place->setPositionY(place->getPosition().y - 30);
}

// ---- Buttons

void GameOverLayer::showBtns() {
    const bool canBeDoubled = won && hasGain();
    // Another try takes precedence over doubling, which needs both a win and a gain. The buttons
    // must exist before offerForVideo looks up its texts in them.
    showButtons(onRetry || canBeDoubled ? twoButtons : oneButton);
    if (onRetry) {
        offerForVideo(getStringWithId(text::goOn) + " ?", "gold_retry", [this] { retry(); });
    } else if (canBeDoubled) {
        offerForVideo(getStringWithId(text::doubleIt), getGameMode(Global::In().gameMode).doublingLabel,
                      [this] { doubleRewards(); });
    }
}

void GameOverLayer::showButtons(const char* file) {
    buttons = addEffect(find<Node>("btnNode"), file);
    buttons->play("play");
    if (!hasGain()) setTextWithLanguage(find<ui::Text>(buttons, "Txt"), text::back);
    onTap(buttons, "getBtn", [this] {
        // Blocks both buttons at once, so a second tap cannot leave twice or start a video on the
        // way out.
        setButtonsEnabled(false);
        InterstitialAdsManager::checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(
            won ? InterstitialAdsManager::WonMatch : InterstitialAdsManager::LostMatch);
        closeFunc();
    });
}

// Fills the second button. The statistics label is kept as a bare pointer until the video ends, so
// it must be a string that lives that long, such as a literal.
void GameOverLayer::offerForVideo(const std::string& label, const char* statisticsLabel,
                                  std::function<void()> watched) {
    auto* const text = find<ui::Text>(buttons, "doubleText");
    text->setString(label);
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(text, 2.5f);

    const auto onVideo = ifAlive(this, [=, this](bool isWatched) {
        // A video that was not watched to success frees the buttons again and is not counted.
        if (!isWatched) return setButtonsEnabled(true);
        ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", statisticsLabel}, {"count", 1}});
        watched();
    });
    onTap(buttons, "doubleBtn", [=, this] {
        setButtonsEnabled(false);
        ADSdk::getInstance()->playVideoWithCallBack(onVideo, "success_reward");
    });
}

void GameOverLayer::doubleRewards() {
    doubleReward(ifAlive(this, [this](bool succeeded) {
        // A failed doubling lets the player try again or leave. After success the buttons stay
        // disabled, and the screen closes by itself after leaveDelay.
        if (!succeeded) return setButtonsEnabled(true);
        SoundControl::sharedCenter()->myPlayEffect("ChestReward");
        after(leaveDelay, [this] { closeFunc(); });
    }));
}

void GameOverLayer::retry() {
    // Removing the layer from its parent may drop the last other reference. Without this one,
    // onRetry could be called on a destroyed object.
    const RefPtr<GameOverLayer> keepAlive = this;
    removeFromParent();
    onRetry();
}

void GameOverLayer::setButtonsEnabled(bool on) {
    for (const char* name : {"getBtn", "doubleBtn"}) {
        // A name that is not found gives a null pointer and is skipped, so this works with one
        // button as well as two.
        if (auto* const button = dynamic_cast<ui::Button*>(getNodeByName(buttons, name))) button->setEnabled(on);
    }
}

void GameOverLayer::keyBackCallBack() {
    // The back key acts like a tap on the leaving button, including its advertisement. Before the
    // buttons appear it does nothing.
    if (buttons) find<ui::Button>(buttons, "getBtn")->click();
}

// Needs no check for null, since a row that names no function of its own returns to the menu.
void GameOverLayer::closeFunc() { getGameMode(Global::In().gameMode).leave(); }
