#pragma once

#include "menu/entries/ItemsContainerNode_abstract.h"

// The row of offers beside the figure.
class RightItemsContainerNode : public ItemsContainerNode_abstract {
public:
    static RefPtr<RightItemsContainerNode> create() { return make<RightItemsContainerNode>(); }
    bool init() override;

private:
    void addListView() override;
};
