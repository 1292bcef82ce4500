/*
 * Opens an animated pop-up with a number, a sentence and an icon, and removes it two seconds
 * later. Both public functions only work out the number; the shared helper fills and places the
 * tip.
 */
#include "economy/league/UnlockTip.h"

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Director.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/LoadEffect.h"

namespace {

void showUnlockTip(int number, int textId, const char* icon) {
    const RefPtr<LoadEffect> tip = LoadEffect::create("Animate/CupUnlock.csb");
    BaseNode::find<ui::Text>(tip, "cupNumText")->setString(std::to_string(number));
    setTextWithLanguage(BaseNode::find<ui::Text>(tip, "unlockText"), textId);
    BaseNode::find<Node>(tip, "Icon")->setPicture(icon);
    openPopUp(tip, ZOrder::Tips);
    tip->setPosition(Rect{{}, Director::In().getWinSize()}.middle());
    // Captures a plain pointer: a RefPtr inside the tip's own callback would make the tip keep
    // itself alive.
    tip->after(2, [node = tip.get()] { node->removeFromParent(); });
}

}  // namespace

void showTipsNode(int league) {
    // Rank levels count from 0, so league 3 asks for level 2.
    showUnlockTip(League2021Layer::getRankLevelCup(league - 1), text::trophiesToUnlock, "UI/icon-trophy.png");
}

void showGamesToPlay(int needed) {
    const int played = store().getDataForKey(key::gamesPlayed);
    // With 10 needed and 7 played, the tip shows 3.
    showUnlockTip(needed - played, text::matchesToUnlock, "UI/icon-racket.png");
}
