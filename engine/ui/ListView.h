#pragma once

#include "engine/ui/ScrollView.h"

namespace ui {

// A scrollable column or row of items; every child is an item. With clipping, only items in or near the view are drawn.
// Layout is deferred: adding a hundred items lays them out once.
class ListView : public ScrollView {
public:
    static RefPtr<ListView> create() { return make<ListView>(); }

    // Space between two items.
    void setItemsMargin(float gap);
    // Alignment across the scroll direction: 0 for the left or lower edge, 0.5 for the middle.
    void setGravity(float share);

    void append(Node* item) { insert(item, int(items.size())); }
    // Inserts before the item at this index; appends when there is none.
    void insert(Node* item, int index);
    void removeItem(int index) { removeChild(getItem(index)); }
    void removeAllItems() { removeAllChildren(); }

    const std::vector<RefPtr<Node>>& getItems() const { return items; }
    // Null when the index is out of range.
    Node* getItem(int index) const;
    // -1 when the node isn't an item.
    int getIndex(const Node* item) const;

    // Centres the item in the view, as far as the ends allow.
    void scrollToItem(int index, float seconds = 0);

    using ScrollView::addChild;
    void addChild(Node* child, int z) override;

protected:
    Size layOutChildren() override;
    void onChildRemoved(Node& child) override;
    std::vector<RefPtr<Node>> getVisibleChildren() const override;

private:
    void insert(Node* item, int index, int z);
    bool isVertical() const { return getDirection() == Vertical; }

    std::vector<RefPtr<Node>> items;
    std::vector<float> ends;  // where each item ends, from the start
    float gap = 0, gravity = 0;
};

}  // namespace ui
