#pragma once

#include "menu/entries/ItemsContainerNode_abstract.h"

// Callbacks of the left column to the main menu.
class Protocol_LeftItemsContainer {
public:
    virtual ~Protocol_LeftItemsContainer() = default;
    virtual void ProtocolLeftItemsContainer_showShop() = 0;
    virtual void ProtocolLeftItemsContainer_showNetRank() = 0;
};

class LeftItemsContainerNode : public ItemsContainerNode_abstract {
public:
    // The menu must outlive the column.
    static RefPtr<LeftItemsContainerNode> create(Protocol_LeftItemsContainer& menu) {
        return make<LeftItemsContainerNode>(menu);
    }
    using ItemsContainerNode_abstract::init;
    bool init(Protocol_LeftItemsContainer& menu);

private:
    void addListView() override;
};
