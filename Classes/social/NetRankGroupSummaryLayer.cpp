/*
 * Shows whether the player rose, fell or stayed at the end of a season, by comparing the level
 * that NetRankDataMgr still holds with the one in the summary. It then animates his picture
 * between the two groups, hiding the continue button meanwhile. That button takes the summary,
 * closes the pop-up and runs the callback. Both levels must be read before the summary is taken,
 * because that refetches the group.
 */
#include "social/NetRankGroupSummaryLayer.h"

#include "NetSystem/connection/ImageHttp.h"
#include "core/MultiLanguageUtils.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "social/NetRankDataMgr.h"
#include "social/NetRankUtils.h"

namespace {

NetRankDataMgr& ranks() { return *NetRankDataMgr::getInstance(); }

}  // namespace

bool NetRankGroupSummaryLayer::init(std::function<void()> newDone) {
    if (!BaseLayer::init()) return false;
    done = std::move(newDone);
    initRootNode("2021NetRank/NetRankGroupSummaryLayer.csb", true);
    onTap("ContinueButton", [this] { ContinueButtonClicked(); });
    // A negative chest id means that there is no chest, so the button just says to go on.
    if (ranks().getNetRankSummary().chestId < 0) setTextWithLanguage(find<ui::Text>("ContinueButtonText"), text::goOn);
    const int oldLevel = ranks().getLevel(), newLevel = ranks().getNetRankSummary().netRankInfo.rankLevel;
    showOutcome(oldLevel, newLevel);
    loadListView(oldLevel, newLevel);
    return true;
}

void NetRankGroupSummaryLayer::keyBackCallBack() {
    auto* const button = find<ui::Button>("ContinueButton");
    // The back key acts only while the button is visible, so it can't cut the animation short.
    if (button->isVisible()) button->click();
}

void NetRankGroupSummaryLayer::showOutcome(int oldLevel, int newLevel) {
    auto* const text = find<ui::Text>("DescText");
    if (newLevel > oldLevel) {
        setTextWithLanguage(text, text::promoted);
        text->setTextColor({131, 255, 60, 255});
    } else if (newLevel < oldLevel) {
        setTextWithLanguage(text, text::relegated);
        text->setTextColor({255, 80, 81, 255});
    } else {
        setTextWithLanguage(text, text::placeHeld);
        text->setTextColor({255, 255, 255, 255});
    }
}

// Animates the player's picture: it vanishes from the old group and appears in the new one.
void NetRankGroupSummaryLayer::loadListView(int oldLevel, int newLevel) {
    ui::ListView* const list = NetRankUtils::handleListView(*rootNode);
    ImageHttp* const oldFace = NetRankUtils::getFace(*list, oldLevel);
    ImageHttp* const newFace = NetRankUtils::getFace(*list, newLevel);
    // If either group isn't in the list, the button stays visible and the player can go on without
    // the animation.
    if (!oldFace || !newFace) return;
    const float size = newFace->getScale();
    // If the group is unchanged, both pointers are the same picture. It must keep its scale here,
    // as it first shrinks and then grows back.
    if (newFace != oldFace) newFace->setScale(0);
    NetRankUtils::showFace(*newFace);
    list->setTouchEnabled(false);
    find<Node>("ContinueButton")->setVisible(false);
    const auto appear = act::sequence({act::scaleTo(0.35f, size), act::call([this, list] {
                                           list->setTouchEnabled(true);
                                           find<Node>("ContinueButton")->setVisible(true);
                                       })});
    // Growing starts only when shrinking has ended, so the button returns after 0.25 + 0.35 = 0.6
    // seconds.
    oldFace->runAction(
        act::sequence({act::scaleTo(0.25f, 0), act::call([newFace, appear] { newFace->runAction(appear); })}));
}

void NetRankGroupSummaryLayer::ContinueButtonClicked() {
    ranks().takeNetRankSummary();
    // Copied first, so that the callback doesn't depend on this layer after leave().
    const auto callback = done;
    leave();
    callback();
}
