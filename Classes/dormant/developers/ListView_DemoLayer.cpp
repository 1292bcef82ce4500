/*
 * Shows one of three lists of different lengths in a horizontal scroll view, using a small fixed
 * set of buttons. init creates the buttons and measures them, listViewReloadData sets the
 * scrollable width and marks all buttons as outdated, and update runs on each frame to give
 * buttons to the indexes around the visible part.
 */
#include "dormant/developers/ListView_DemoLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace {

constexpr Size listSize = {240, 130};
constexpr float margin = 5;
constexpr int lengths[] = {2, 12, 52};

}  // namespace

bool ListView_DemoLayer::init() {
    if (!CsbLayer_abstract::init()) return false;
    const Vec2 middle = {getContentSize().width / 2, getContentSize().height / 2};
    list = ui::ScrollView::create();
    list->setDirection(ui::ScrollView::Horizontal);
    list->setBounceEnabled(true);
    list->setClippingEnabled(true);
    list->setBackgroundPicture("Riruvudur/Test/green_edit.png");
    list->setContentSize(listSize);
    list->setAnchorPoint({0.5f, 0.5f});
    list->setPosition(middle);
    addChild(list);

    // The first button has to exist before the condition can use its width. With a width of 60,
    // 240 / 60 + 3 makes 7 buttons, enough to fill the view with spares at its ends.
    do {
        const RefPtr<ui::Button> item = ui::Button::create();
        item->setPictures("Riruvudur/Test/backtotopnormal.png", "Riruvudur/Test/backtotoppressed.png");
        item->getCaption().setFontSize(12);
        step = item->getContentSize().width + margin;
        list->addChild(item);
        items.push_back(item);
    } while (float(items.size()) < std::floor(listSize.width / (step - margin) + 3));
    listViewReloadData(lengths[shown]);

    const RefPtr<ui::Text> button = ui::Text::create("SwitchDataSource", "", 20);
    button->setName("SwitchDataSource");
    button->setPosition(middle + Vec2{0, 100});
    button->setTouchEnabled(true);
    onTap(*button, [this] {
        shown = (shown + 1) % 3;
        listViewReloadData(lengths[shown]);
    });
    addChild(button);
    scheduleUpdate();
    return true;
}

void ListView_DemoLayer::listViewReloadData(int newLength) {
    length = newLength;
    // The last item has no gap after it: 12 items with a step of 65 take 12 * 65 - 5 = 775.
    list->setInnerContainerSize({step * float(length) - margin, listSize.height});
    // No index is -1, so each button is filled again when it is next shown. Otherwise, a button
    // with the same index would keep the title of the previous list.
    for (const RefPtr<Node>& item : items) item->setTag(-1);
    update(0);
}

// Each index always uses the same item, so that only items that come into view are updated.
void ListView_DemoLayer::update(float) {
    const int count = int(items.size());
    // The container moves to negative x as the list scrolls. At -200 with a step of 65, the item
    // at the left edge is 3, so `first` is 2; with 7 buttons, indexes 2 to 8 are covered, and
    // index 7 takes button 0.
    const int first = std::max(int(-list->getInnerContainerPosition().x / step) - 1, 0);
    for (int index = first; index < first + count; ++index) {
        Node& item = *items[size_t(index % count)];
        item.setVisible(index < length);
        if (item.getTag() != index && index < length) updateItem(index, item);
    }
}

void ListView_DemoLayer::updateItem(int dataIndex, Node& item) {
    item.setTag(dataIndex);
    item.setPosition({step * float(dataIndex) + (step - margin) / 2, listSize.height / 2});
    const std::string title = "Data0" + std::to_string(shown) + "_item_" + std::to_string(dataIndex);
    dynamic_cast<ui::Button&>(item).setTitleText(title);
}
