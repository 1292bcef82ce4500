/*
 * Shows one reward on a tile: a setter picks the kind, fills in its text, and remembers text and
 * amount in `number` and `amount`. The doubling methods work on these two, so a setter has to come
 * first. The progress display is independent of the reward: `setPorgressTo` stores the range, and
 * `update` moves through it frame by frame, writing to widgets outside the tile.
 */
#include "dormant/economy/MatchRewardNode.h"

#include "core/MultiLanguageUtils.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ItemNode.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "ui/base/LoadEffect.h"

namespace {

std::string plus(int amount) { return "+" + std::to_string(amount); }

// The text changes between growing and shrinking, so the new amount appears at the largest size.
// The text ends at scale 1, whatever its scale was before.
void pulse(ui::Text* text, int amount) {
    const auto change = [text, amount] {
        text->setTextColor(Color3B{251, 177, 0});
        text->setString(plus(amount));
    };
    text->runAction(act::sequence({act::scaleTo(0.15f, 2), act::call(change), act::scaleTo(0.1f, 1)}));
}

}  // namespace

bool MatchRewardNode::init() {
    if (!BaseNode::init()) return false;
    initRootNode("Settlement-2020/reward.csb");
    return true;
}

// ---- The reward

void MatchRewardNode::show(const char* kind, const char* textName, int newAmount, const std::string& text) {
    play(kind);
    amount = newAmount;
    number = find<ui::Text>(textName);
    number->setString(text);
}

void MatchRewardNode::setTypeToRank(int trophies) {
    // Only a gain gets a plus sign: 12 becomes "+12", while 0 and -12 stay "0" and "-12".
    show("gold", "goldNumText", trophies, trophies > 0 ? plus(trophies) : std::to_string(trophies));
    find<Node>("goldSp")->setPicture("ShareRes/res/Icon-Ranking.png");
    find<Node>("goldSp")->setScale(0.8f);
    setTextWithLanguage(find<ui::Text>("goldText"), text::level);
}

void MatchRewardNode::setTypeToStar(int stars) {
    show("gold", "goldNumText", stars, plus(stars));
    find<Node>("goldSp")->setPicture("ShareRes/res/star-icon.png");
    find<ui::Text>("goldText")->setString("");
}

void MatchRewardNode::setTypeToGold(int coins) { show("gold", "goldNumText", coins, plus(coins)); }
void MatchRewardNode::setTypeToDiamond(int diamonds) { show("diamond", "diamondNumText", diamonds, plus(diamonds)); }

void MatchRewardNode::setTypeToChest(int id) {
    play("chest");
    // Makes `showDouble` skip a chest; otherwise it would pulse the text of an earlier kind.
    number = nullptr;
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(id, League2021Layer::getRankLevel());
    const RefPtr<Sprite> picture = Sprite::create(chest.getChestFileName());
    picture->setScale(0.8f);
    // Without this, a second call would put its chest on top of the first one.
    find<Node>("chestNode")->removeAllChildren();
    find<Node>("chestNode")->addChild(picture);
}

// ---- Doubled

void MatchRewardNode::showDouble() {
    // `amount` itself stays single, so a repeated call shows the same result: 15 becomes "+30"
    // each time.
    if (number) pulse(number, 2 * amount);
}

void MatchRewardNode::showDoubleEquip(int pieces, const std::string& picture) {
    // The effect is created and started on the first call only; later calls just replace its
    // picture and number.
    if (!equipEffect) {
        equipEffect = LoadEffect::create("Settlement-2020/TransNode.csb");
        equipEffect->setPosition({-7, 57});
        equipEffect->play("on");
        addChild(equipEffect);
    }
    find<Node>(equipEffect, "transSp")->setPicture(picture);
    pulse(find<ui::Text>(equipEffect, "transNumText"), pieces);
    showDouble();
}

// ---- Progress to the next level

void MatchRewardNode::setProgressWidgets(ui::Text* text, Sprite* bar) {
    progressText = text;
    progressBar = bar;
}

void MatchRewardNode::setPorgressTo(int from, int to, int max) {
    shown = from;
    target = to;
    needed = max;
    showProgress();
    // The starting value is already visible during this half second. With `max` at 0 there is
    // nothing to count towards, so the display stays at `from`.
    if (needed) after(0.5f, [this] { scheduleUpdate(); });
}

void MatchRewardNode::update(float) {
    shown = ItemEquipNode::getNextShown(shown, target);
    showProgress();
    // Counting ends on exact equality, so `getNextShown` has to land on the target.
    if (shown == target) unscheduleUpdate();
}

void MatchRewardNode::showProgress() {
    // The widgets are held weakly and may vanish while the count runs; it then goes on without a
    // display.
    if (progressText && progressBar) ItemEquipNode::showPieces(*progressText, *progressBar, shown, needed);
}
