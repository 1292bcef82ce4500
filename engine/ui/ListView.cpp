/*
 * Keeps an ordered list of items beside the scroll view's children and places them end to end.
 * insert() and onChildRemoved() update that list and, like the setters, only request a layout.
 * layOutChildren() later fills `ends`, moves the items and returns the content size;
 * getVisibleChildren() searches `ends`, so it relies on the last layout.
 */
#include "engine/ui/ListView.h"

#include <algorithm>

namespace ui {

void ListView::setItemsMargin(float newGap) {
    gap = newGap;
    requestLayout();
}

void ListView::setGravity(float share) {
    gravity = share;
    requestLayout();
}

// ---- Items

void ListView::addChild(Node* child, int z) { insert(child, int(items.size()), z); }

void ListView::insert(Node* item, int index) {
    if (item) insert(item, index, item->getLocalZOrder());
}

void ListView::insert(Node* item, int index, int z) {
    if (!item) return;
    // Holds the item while it has no parent, as the removal may drop the last other reference.
    const RefPtr<Node> kept = item;
    item->removeFromParentAndCleanup(false);  // it may come from this very list
    // Checked after the removal, so the index counts the list without the item: moving the first
    // of three to index 2 appends it.
    const bool inside = index >= 0 && index < int(items.size());
    items.insert(inside ? items.begin() + index : items.end(), kept);
    requestLayout();
    ScrollView::addChild(item, z);
}

void ListView::onChildRemoved(Node& child) {
    std::erase(items, &child);
    requestLayout();
}

Node* ListView::getItem(int index) const {
    return index >= 0 && index < int(items.size()) ? items[size_t(index)].get() : nullptr;
}

int ListView::getIndex(const Node* item) const {
    const auto found = std::find(items.begin(), items.end(), item);
    return found == items.end() ? -1 : int(found - items.begin());
}

// ---- Layout

Size ListView::layOutChildren() {
    const Size view = getContentSize();
    const auto length = [&](const Size& size) { return isVertical() ? size.height : size.width; };

    ends.clear();
    // Starting at -gap cancels the gap before the first item: lengths 50 and 30 with gap 10 end at
    // 50 and 90.
    float end = -gap;
    for (const RefPtr<Node>& item : items) ends.push_back(end += gap + length(item->getBoundingBox().size));

    // A column shorter than the view still starts at the upper edge: in a view of 200, those two
    // items get their lower edges at 150 and 110.
    const float top = std::max(view.height, end);
    for (size_t i = 0; i < items.size(); ++i) {
        const Rect box = items[i]->getBoundingBox();
        const Vec2 corner = isVertical() ? Vec2{(view.width - box.size.width) * gravity, top - ends[i]}
                                         : Vec2{ends[i] - box.size.width, (view.height - box.size.height) * gravity};
        // Moves by the difference between wanted and present corner, which works for any anchor
        // point.
        items[i]->setPosition(items[i]->getPosition() + corner - box.origin);
    }
    return isVertical() ? Size{view.width, end} : Size{end, view.height};
}

std::vector<RefPtr<Node>> ListView::getVisibleChildren() const {
    constexpr float overhang = 100;  // how far an item may be drawn beyond its own area
    std::vector<RefPtr<Node>> seen;
    if (isClippingEnabled()) {
        const Size view = getContentSize();
        const float from = (isVertical() ? y : x).getOffset() - overhang;
        const float to = from + (isVertical() ? view.height : view.width) + 2 * overhang;
        // The binary search needs ascending `ends`. It skips items that end before `from`; the
        // loop stops at the first one that starts beyond `to`.
        auto i = size_t(std::lower_bound(ends.begin(), ends.end(), from) - ends.begin());
        for (; i < items.size() && (i == 0 || ends[i - 1] + gap <= to); ++i) seen.push_back(items[i]);
    } else {
        seen = items;
    }
    // Stable, so items of equal z stay in list order.
    std::stable_sort(seen.begin(), seen.end(),
                     [](const auto& a, const auto& b) { return a->getLocalZOrder() < b->getLocalZOrder(); });
    return seen;
}

void ListView::scrollToItem(int index, float seconds) {
    // Applies a pending layout first, or a newly added item would be centred by an outdated
    // position.
    doLayout();
    const Node* item = getItem(index);
    if (!item) return;
    const Size view = getContentSize();
    const Vec2 middle = item->getBoundingBox().middle();
    scrollTo({view.width / 2 - middle.x, view.height / 2 - middle.y}, seconds);
}

}  // namespace ui
