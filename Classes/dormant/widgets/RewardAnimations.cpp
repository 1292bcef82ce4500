/*
 * Opens a scene file as a pop-up that deletes itself, and fills its named nodes with the reward.
 * All public functions reach playInMiddle(), which starts the animation and returns the effect;
 * the texts and sprites are then looked up in it by name. The currency functions differ in the
 * animation that they pick, while the one for equipment adds a sound and can build a row of text
 * and icon.
 */
#include "dormant/widgets/RewardAnimations.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"

namespace {

LoadEffect* playInMiddle(const std::string& csbFile, const std::string& animation, std::function<void()> done) {
    const RefPtr<LoadEffect> effect = LoadEffect::create(csbFile);
    const Size window = Director::In().getWinSize();
    effect->setPosition({window.width / 2, window.height / 2});
    // Set before playing starts, so that the end can't be missed.
    effect->setEndCallBack(std::move(done));
    effect->playThenDelete(animation);
    return openPopUp(effect);
}

RefPtr<ui::Text> whiteText(const std::string& string) {
    const RefPtr<ui::Text> text = ui::Text::create(string, getFont(), float(getFontSize(30)));
    text->setShadow(true);
    return text;
}

// Adds the parts as a row that is centred on the node.
void addRow(Node& node, const std::vector<RefPtr<Node>>& parts) {
    float width = 0;
    for (const RefPtr<Node>& part : parts) width += part->getContentSize().width;
    // Widths of 80, 20 and 60 add up to 160, so the parts start at -80, 0 and 20, and the row ends
    // at 80.
    float x = -width / 2;
    for (const RefPtr<Node>& part : parts) {
        // With the anchor at the left edge, x is where the part begins.
        part->setAnchorPoint({0, 0.5f});
        part->setPositionX(x);
        node.addChild(part);
        x += part->getContentSize().width;
    }
}

}  // namespace

void playGetCurrencyAnim(int amount, const std::string& csbFile, const std::string& animation,
                         const std::string& textName, std::function<void()> done) {
    LoadEffect* const effect = playInMiddle(csbFile, animation, std::move(done));
    // The result of the search is used unchecked, so the scene file must have a text of this name.
    BaseNode::find<ui::Text>(effect, textName)->setString("+" + std::to_string(amount));
}

void playGetRiruvudurBallAnim(int amount, std::function<void()> done) {
    playGetCurrencyAnim(amount, "CoinReward.csb", "riruvudurBall", "coinNumText", std::move(done));
}

void playGetLevelActivityPhysicalPower(int amount, std::function<void()> done) {
    playGetCurrencyAnim(amount, "CoinReward.csb", "levelPhysicalPower", "coinNumText", std::move(done));
}

void playGetEquipsAnim(const std::string& picture, const std::string& equipName, int count,
                       std::function<void()> done) {
    SoundControl::sharedCenter()->myPlayEffect("ChestReward-Special");
    LoadEffect* const effect = playInMiddle("EquipReward.csb", "Open", std::move(done));
    CommonUtils::localizeText_innerUse(BaseNode::find<ui::Text>(effect, "equipName"), equipName);
    BaseNode::find<Sprite>(effect, "RewardSp")->setPicture(picture);
    // Without pieces to count, the effect still plays, but textNode gets no row.
    if (count < 1) return;
    const RefPtr<Sprite> piece = Sprite::create();
    piece->setPicture("smallICON_equipment.png");
    addRow(*BaseNode::find<Node>(effect, "textNode"), {whiteText(getStringWithId(text::youGot) + std::to_string(count)),
                                                       piece, whiteText(getStringWithId(text::pieces))});
}
