#pragma once

#include "engine/ui/ListView.h"
#include "ui/base/BaseNode.h"

// A row or column of small entries in the menu.
class ItemsContainerNode_abstract : public Node {
public:
    bool init() override;
    // Appends an entry, centred in a cell of its own.
    void createAndAddContainerLayOut(Node& entry);

protected:
    // Sets direction, size and position of the list.
    virtual void addListView() = 0;
    // Loads and appends an entry if it should be shown now; null otherwise.
    template <class Entry> Entry* add(const char* file) {
        const RefPtr<Node> loaded = Entry::shouldShow() ? BaseNode::load(file) : nullptr;
        auto* const entry = dynamic_cast<Entry*>(loaded.get());
        if (entry) createAndAddContainerLayOut(*entry);
        return entry;
    }

    RefPtr<ui::ListView> list;
};
