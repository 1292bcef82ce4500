/*
 * Switches a button between a price view and a single centred text. The constructor finds the
 * parts by name in the button's scene and sets the title. Both show methods set the visibility of
 * all parts through setPriceVisible(), so they can be called in any order and repeatedly.
 */
#include "menu/equip/CustomButtonManager.h"

#include "NetSystem/connection/NetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr Color3B white = {255, 255, 255}, red = {238, 66, 66}, grey = {50, 50, 50};
constexpr float outline = 3;
constexpr int titleSize = 40;

// Grey text has no outline, to stay readable.
void setColour(ui::Text* text, Color3B colour) {
    text->setTextColor(colour);
    text->setOutline(colour == grey ? 0 : outline, text->getStyle().outlineColour);
}

}  // namespace

CustomButtonManager::CustomButtonManager(ui::Button* button, int titleId)
    : button(button),
      title(BaseNode::find<ui::Text>(button, "titleText")),
      costSprite(BaseNode::find<Node>(button, "costSprite")),
      costText(BaseNode::find<ui::Text>(button, "costText")),
      centerText(BaseNode::find<ui::Text>(button, "centerText")) {
    setTextWithLanguage(title, titleId, titleSize);
}

void CustomButtonManager::showCenterText(int textId) {
    button->setEnabled(false);
    setPriceVisible(false);
    setTextWithLanguage(centerText, textId, titleSize);
    centerText->setTextColor(grey);
}

void CustomButtonManager::showPrice(int coins, bool enabled) {
    // Having exactly the price is enough.
    const bool isAffordable = NetDataCenter::getInstance()->getUserInfo().CoinsNum >= coins;
    button->setEnabled(enabled);
    setPriceVisible(true);
    setColour(title, enabled ? white : grey);
    // Grey takes precedence over red: with 300 coins and a price of 500, the number is red on an
    // enabled button but grey on a disabled one.
    setColour(costText, !enabled ? grey : isAffordable ? white : red);
    costText->setString(std::to_string(coins));
    costSprite->setPicture(std::string("Riruvudur/ShareRes/res/smallICON_coin") + (enabled ? "" : "-gray") + ".png");
    // Comes after the new number is set, as the centring depends on its width.
    CommonUtils::centerBesideIcon(costSprite, {costText}, 5);
}

void CustomButtonManager::setPriceVisible(bool shown) {
    // The casts give the braced list a single element type, which the loop needs to deduce it.
    for (Node* part : {static_cast<Node*>(title), costSprite, static_cast<Node*>(costText)}) part->setVisible(shown);
    centerText->setVisible(!shown);
}
