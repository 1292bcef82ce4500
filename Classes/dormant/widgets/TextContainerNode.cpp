/*
 * Finds texts by tag, which is firstTag plus the index. Removal leaves a hole in the numbering, so
 * code that walks the indices has to skip nulls.
 */
#include "dormant/widgets/TextContainerNode.h"

namespace {

constexpr int firstTag = 100;

}  // namespace

bool TextContainerNode::init() {
    if (!Node::init()) return false;
    backgroundLayer = ColorLayer::create({100, 0, 0, 125}, {});
    addChild(backgroundLayer);
    return true;
}

void TextContainerNode::appendText(ui::Text* text) {
    // Looks backwards for the last text that still exists, since the newest ones may have been
    // removed.
    int last = totalCount - 1;
    while (last >= 0 && !getTextAtIndex(last)) --last;
    const float start = last < 0 ? 0 : getTextAtIndex(last)->getBoundingBox().right();
    const Size size = text->getContentSize();
    setContentSize({getContentSize().width + size.width, size.height});
    backgroundLayer->setContentSize(getContentSize());
    text->setAnchorPoint({0, 0.5f});
    text->setAlignment(Align::Left);
    text->setPosition({start + size.width / 2, size.height / 2});
    // The third text gets tag 102. The count never goes down, so no index is used twice.
    addChild(text, 0, firstTag + totalCount++);
}

ui::Text* TextContainerNode::getTextAtIndex(int index) const {
    return index < 0 ? nullptr : dynamic_cast<ui::Text*>(getChildByTag(firstTag + index));
}

void TextContainerNode::removeChildTextAtIndex(int index) {
    ui::Text* const removed = getTextAtIndex(index);
    if (!removed) return;
    for (int i = index + 1; i < totalCount; ++i) {
        if (ui::Text* const text = getTextAtIndex(i))
            text->setPositionX(text->getPosition().x - removed->getContentSize().width);
    }
    // Comes after the loop, which still needs the width of the removed text.
    removeChild(removed);
}
