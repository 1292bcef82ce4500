#pragma once

#include "ui/base/CsbNode.h"

namespace ui {
class ScrollView;
}

// Demo of a long list with few widgets: items that leave the view at one end are reused at the other.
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
    float step = 0;  // distance between items
    int shown = 1;   // index of the current list, of three
    int length = 0;
};
