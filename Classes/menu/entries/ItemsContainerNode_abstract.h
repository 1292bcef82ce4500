#pragma once

#include "engine/ui/ListView.h"

// A row or column of small entries in the menu.
class ItemsContainerNode_abstract : public Node {
public:
    bool init() override;

protected:
    virtual void addListView() = 0;
    // An entry stands in the middle of a cell of its own.
    Node& createAndAddContainerLayOut(Node& entry);

    RefPtr<ui::ListView> list;
};
