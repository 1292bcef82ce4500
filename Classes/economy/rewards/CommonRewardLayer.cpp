/*
 * Lays out reward tiles in one centred row, pops them up one by one and can later give the same
 * rewards again. loadAllReward() has to come first, then startPlayAnimation(), which builds the
 * tiles after a short lead-in. The lists of items and tiles run in parallel, and doubleReward()
 * relies on that to find the card for each item.
 */
#include "economy/rewards/CommonRewardLayer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "core/MultiLanguageUtils.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"

namespace {

constexpr float tileDistance = 148, sideMargin = 100, tileHeight = 92.4f;
constexpr float secondsBetweenTiles = 0.15f;

// Grows the tile from nothing, overshoots to a narrow, tall shape and settles at `scale`. That
// takes 0.2 seconds after the delay.
void popUp(Node& tile, float scale, float delay) {
    tile.setScale(0);
    tile.runAction(act::sequence({act::delay(delay), act::easeSineOut(act::scaleTo(0.1f, 0.93f * scale, 1.35f * scale)),
                                  act::easeSineOut(act::scaleTo(0.1f, scale))}));
}

}  // namespace

bool CommonRewardLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("GameOver/RewardCommonLayer.csb", true);
    timeline->gotoFrameAndPause(0);
    return true;
}

bool CommonRewardLayer::hasGain() const {
    return std::ranges::any_of(items, [](const ResourceItemData& item) { return item.amount > 0; });
}

void CommonRewardLayer::startPlayAnimation(std::function<void()> done) {
    play("play");
    after(0.17f, [this, done] { startShowReward(done); });
}

void CommonRewardLayer::startShowReward(const std::function<void()>& done) {
    Node* const panel = find<Node>("rewardPanel");
    const float width = panel->getContentSize().width, count = float(items.size());
    // Tiles that don't fit side by side are scaled down.
    const float scale = std::min(1.0f, (width - 2 * sideMargin) / (count * tileDistance));
    // Centre of the first tile. With a width of 1000 and three tiles the scale is 1 and x is 500 -
    // 148 = 352, so the tiles stand at 352, 500 and 648. Ten tiles get a scale of 800 / 1480,
    // about 0.54.
    float x = width / 2 - (count - 1) / 2 * tileDistance * scale;
    auto* const title = find<ui::Text>("rewardText");
    setTextWithLanguage(title, text::rewards);
    title->setPositionX(x - tileDistance * scale / 2 - 26);
    title->setVisible(hasGain());
    find<Node>("nothing")->setVisible(items.empty());

    bool hasEquip = false;
    float delay = 0;
    for (const ResourceItemData& item : items) {
        const RefPtr<ItemNode> tile = ItemNode::create(item);
        // Stored even when null, so that an index means the same reward in both lists. A reward
        // without a card still takes up its place and its delay.
        tiles.push_back(tile);
        if (tile) {
            tile->setPosition({x, tileHeight});
            panel->addChild(tile);
            popUp(*tile, scale, delay);
        }
        hasEquip |= item.getEquip() != nullptr;
        x += tileDistance * scale;
        delay += secondsBetweenTiles;
    }
    // After three tiles the delay is 0.45. The last one starts at 0.3 and settles at 0.5, which is
    // when `done` runs; with equipment it runs at 0.7.
    if (done) after(delay + (hasEquip ? 0.25f : 0.05f), done);
}

void CommonRewardLayer::doubleReward(std::function<void(bool)> done) {
    // The batch takes over `done`, and the gifts below join it, so the caller gets one result for
    // all of them.
    const Batch batch("GameOverLayer::doubleReward", std::move(done));
    for (size_t i = 0; i < items.size(); ++i) {
        if (!RewardKind::of(items[i].resourceType).canBeDoubled) continue;
        // Needs the tiles from startShowReward(), as at() throws for a missing index. The pointer
        // is weak because the screen may be closed before the answer arrives.
        const auto onGiven = [tile = tiles.at(i)](bool succeeded) {
            if (succeeded && tile) tile->doubleAmount();
        };
        // The empty display settings keep the reward pop-up away; the card itself shows the
        // doubled amount.
        items[i].give(onGiven, {});
    }
}
