#pragma once

#include "ui/base/CsbNode.h"

namespace ui {
class ScrollView;
}

// How a long list gets by with a handful of widgets: what leaves the view at one end comes back at the other with
// another title.
class ListView_DemoLayer : public CsbLayer_abstract {
public:
    static RefPtr<ListView_DemoLayer> create() { return make<ListView_DemoLayer>(); }
    bool init() override;
    void update(float) override;

private:
    void listViewReloadData(int length);
    void updateItem(int dataIndex, Node& item);

    RefPtr<ui::ScrollView> list;
    std::vector<RefPtr<Node>> items;
    float step = 0;  // from one item to the next
    int shown = 1;   // of the three lists
    int length = 0;
};
