#pragma once

#include "engine/ui/ScrollView.h"

namespace ui {

// Items one after the other, from the top or from the left. Every child is an item. Only those in sight are drawn, and
// a hundred new ones are laid out once.
class ListView : public ScrollView {
public:
    static RefPtr<ListView> create() { return make<ListView>(); }

    // The room between two items.
    void setItemsMargin(float gap);
    // Where items stand across the direction: 0 at the left or lower edge, 0.5 in the middle.
    void setGravity(float share);

    void append(Node* item) { insert(item, int(items.size())); }
    // Before the item that has this index now; any other index means at the end.
    void insert(Node* item, int index);
    void removeItem(int index) { removeChild(getItem(index)); }
    void removeAllItems() { removeAllChildren(); }

    const std::vector<RefPtr<Node>>& getItems() const { return items; }
    // Null outside.
    Node* getItem(int index) const;
    // -1 for what is no item.
    int getIndex(const Node* item) const;

    // Until the middle of the item stands in the middle of the view, as far as the ends allow.
    void scrollToItem(int index, float seconds = 0);

    using ScrollView::addChild;
    void addChild(Node* child, int z) override;

protected:
    Size arrange() override;
    void onRemoved(Node& child) override;
    std::vector<RefPtr<Node>> getSeen() const override;

private:
    void insert(Node* item, int index, int z);
    bool isVertical() const { return getDirection() == Vertical; }

    std::vector<RefPtr<Node>> items;
    std::vector<float> ends;  // how far from the start each item reaches
    float gap = 0, gravity = 0;
};

}  // namespace ui
