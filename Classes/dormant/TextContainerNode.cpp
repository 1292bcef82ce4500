/*
 * Lines up texts from left to right on a coloured background that grows with them. `texts` keeps a
 * slot for each text ever appended; removing one empties its slot and closes the gap on screen, so
 * the other indexes stay valid.
 */
#include "dormant/TextContainerNode.h"

#include <algorithm>
#include <utility>

bool TextContainerNode::init() {
    if (!Node::init()) return false;
    backgroundLayer = ColorLayer::create({100, 0, 0, 125}, {});
    addChild(backgroundLayer);
    return true;
}

void TextContainerNode::appendText(ui::Text* text) {
    // Removed texts leave null behind, so the last one still there is searched from the end.
    const auto last = std::find_if(texts.rbegin(), texts.rend(), [](const ui::Text* each) { return each; });
    const float start = last == texts.rend() ? 0 : (*last)->getPosition().x + (*last)->getContentSize().width;
    const Size size = text->getContentSize();
    setContentSize({getContentSize().width + size.width, size.height});
    backgroundLayer->setContentSize(getContentSize());
    text->setAnchorPoint({0, 0.5f});
    text->setAlignment(Align::Left);
    text->setPosition({start + size.width / 2, size.height / 2});
    addChild(text);
    texts.push_back(text);
}

ui::Text* TextContainerNode::getTextAtIndex(int index) const {
    return index >= 0 && size_t(index) < texts.size() ? texts[size_t(index)] : nullptr;
}

void TextContainerNode::removeChildTextAtIndex(int index) {
    ui::Text* const gone = getTextAtIndex(index);
    if (!gone) return;
    // Read before the removal, which may free the text.
    const float width = gone->getContentSize().width;
    std::for_each(texts.begin() + index + 1, texts.end(), [width](ui::Text* text) {
        if (text) text->setPositionX(text->getPosition().x - width);
    });
    // Emptied instead of erased; a second removal at this index finds null and returns.
    removeChild(std::exchange(texts[size_t(index)], nullptr));
}
