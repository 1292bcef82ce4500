/*
 * Shows level and stars of the pass on a tile and animates the stars gained since the last
 * refresh. The tile gets its final state at once; after a gain it is hidden behind a
 * LevelPassGain, which counts up from the old state and then reveals the tile through onFinished.
 * Both are drawn by LevelPassBar::show, so both need widgets of the same names.
 */
#include "modes/pass/LevelPassBar.h"

#include <algorithm>
#include <utility>

#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"

namespace {

int getNeededStars(int level) { return getNeededExp(level, LevelsPass2021Layer::readJsonConfig()); }

bool hasReward(const LevelPass& pass) {
    if (pass.level >= LevelPass::topLevel && pass.exp >= LevelPass::loopStars) return true;
    // Looks at one track only: the paid one for holders of the paid pass, otherwise the free one.
    return pass.getFirstClaimable(pass.hasPaidPass() ? PassReward::Paid : PassReward::Free) > 0;
}

}  // namespace

// ---- The tile

void LevelPassBar::show(Node* tile, int level, int stars) {
    const int neededStars = std::max(getNeededStars(level), 1);
    BaseNode::find<ui::Text>(tile, "TextLevel")->setString(std::to_string(level));
    BaseNode::find<ui::Text>(tile, "TextRankpg")->setString(std::to_string(stars) + "/" + std::to_string(neededStars));
    // Only the bar is capped: 12 stars of 10 read "12/10" over a full bar.
    BaseNode::find<ui::LoadingBar>(tile, "LoadingBar_1")
        ->setPercent(std::min(100.0f * float(stars) / float(neededStars), 100.0f));
}

void LevelPassBar::expRefreshFunc() const {
    const LevelPass pass = LevelsPass2021Layer::getPass();
    const LevelsPass2021Layer::Gain gain = LevelsPass2021Layer::takeGain();
    show(tile, pass.level, pass.exp);
    showReward(hasReward(pass));
    if (gain.exp <= 0) return;

    const RefPtr<LevelPassGain> gainNode = LevelPassGain::create(pass, gain, hasReward(pass));
    gainNode->setPosition(tile->getPosition());
    // Under the same parent, the tile's position holds for the new node too.
    tile->getParent()->addChild(gainNode);
    tile->setVisible(false);
    // Copies the tile pointer instead of capturing this, so the callback doesn't need the
    // LevelPassBar to live on.
    gainNode->onFinished = [tile = tile] { tile->setVisible(true); };
}

void LevelPassBar::showReward(bool isClaimable) const {
    BaseNode::find<Node>(tile, "icon")->setVisible(!isClaimable);
    Node* const gift = BaseNode::find<Node>(tile, "RecNode");
    gift->setVisible(isClaimable);
    // Without this, each refresh would add another endless pulse to the gift.
    gift->stopAllActions();
    if (isClaimable)
        gift->runAction(
            act::repeatForever(act::sequence({act::scaleTo(0.2f, 1.1f), act::scaleTo(0.15f, 1), act::delay(3)})));
}

// ---- New stars

bool LevelPassGain::init(const LevelPass& newPass, const LevelsPass2021Layer::Gain& gain, bool isRewardClaimable) {
    if (!BaseNode::init()) return false;
    pass = newPass;
    showsLevelUp = gain.isLevelUp;
    initRootNode("Riruvudur/2021LevelsPass/levelpassnode_0.csb");

    // The state before the gain. After a level-up, the previous level fills up first.
    const int level = showsLevelUp ? pass.level - 1 : pass.level;
    const int to = showsLevelUp ? getNeededStars(level) : pass.exp;
    // With 3 stars after a gain of 5 and a previous level of 10, the count runs from 10 + 3 - 5 =
    // 8 to 10. Without a level-up, 7 stars after a gain of 5 start at 2. The max covers gains
    // larger than that.
    const int from = std::max(showsLevelUp ? to + pass.exp - gain.exp : to - gain.exp, 0);
    LevelPassBar::show(this, level, from);
    timeline->setFrameEventCallback([=, this](Frame& frame) {
        if (frame.getEvent() == "addexp") countUp(level, from, to);
        if (frame.getEvent() == "animover") onAnimationOver();
    });
    play(isRewardClaimable && !showsLevelUp ? "animation5" : "animation1");
    return true;
}

void LevelPassGain::countUp(int level, int from, int to) {
    runAction(act::tween(showsLevelUp ? 1 : 0.2f, float(from), float(to),
                         [=, this](float stars) { LevelPassBar::show(this, level, int(stars)); }));
}

void LevelPassGain::onAnimationOver() {
    // Clearing the flag makes this a two-step end: the first call shows the new level and starts
    // another animation, whose end takes the path below.
    if (std::exchange(showsLevelUp, false)) {
        SoundControl::sharedCenter()->myPlayEffect("betCoin");
        LevelPassBar::show(this, pass.level, pass.exp);
        return play("animation3");
    }
    // Called before the removal, which may destroy this node along with the callback.
    if (onFinished) onFinished();
    removeFromParent();
}
