/*
 * Finds and fills the parts that cells of different sections share, relying on the node names in
 * the scene files.
 */
#include "economy/shop/ShopCells.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

// Scene names count from 1: index 0 is "item1".
Node* getShopCell(Node& section, int index) {
    return BaseNode::find<Node>(&section, "item" + std::to_string(index + 1));
}

void showAmount(Node* cell, int amount) {
    constexpr float maxWidth = 94;  // within the frame of a small cell
    auto* const text = BaseNode::find<ui::Text>(cell, "CountText");
    text->setString("+" + std::to_string(amount));
    // Only shrinks, and after the text is set, as the width depends on it: 188 wide gives a scale
    // of 0.5.
    text->setScale(std::min(1.0f, maxWidth / text->getContentSize().width));
}

void showPrice(Node* button, int price) {
    constexpr float maxWidthShare = 0.43f;  // of the button's width, for the number
    auto* const text = BaseNode::find<ui::Text>(button, "IconButtonText");
    const auto getWidth = [text] { return text->getBoundingBox().size.width; };
    // The old width has to be taken before the text changes.
    const float before = getWidth(), maxWidth = text->getParent()->getContentSize().width * maxWidthShare;
    text->setString(std::to_string(price));
    text->setScale(std::min(1.0f, maxWidth / text->getContentSize().width));
    const float growth = getWidth() - before;
    // Moves the icon and the number by half the growth. If the number grows from 40 to 60, both go
    // 10 to the left; if it shrinks, they go right.
    for (const RefPtr<Node>& part : text->getParent()->getChildren()) {
        part->setPositionX(part->getPosition().x - growth / 2);
    }
}

void showTimeLeft(Node* section, int seconds) {
    const std::string time = CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(seconds);
    CommonUtils::localizeText(BaseNode::find<ui::Text>(section, "timeText"), getStringWithId(text::newIn) + " " + time,
                              0);
}

void playDotAnim(Node* cell) {
    auto* const dot = BaseNode::find<Node>(cell, "Dot");
    dot->setVisible(true);
    BaseNode::play(dot, "Ready_Loop", true);
}
