/*
 * Builds the list that holds the menu's entries and wraps each entry in a cell of fixed size.
 * init() creates the list before it calls addListView(), where subclasses configure it, so entries
 * can be appended only after init().
 */
#include "menu/entries/ItemsContainerNode_abstract.h"

bool ItemsContainerNode_abstract::init() {
    list = ui::ListView::create();
    list->setTouchEnabled(false);
    list->setScrollBarEnabled(false);
    list->setClippingEnabled(false);  // badges reach over the edge
    list->setItemsMargin(5);
    list->setGravity(0.5f);
    addListView();
    addChild(list);
    return true;
}

void ItemsContainerNode_abstract::createAndAddContainerLayOut(Node& entry) {
    const RefPtr<ui::Layout> cell = ui::Layout::create();
    cell->setContentSize({83, 83});
    cell->addChild(&entry);
    entry.setPosition({41.5f, 41.5f});
    list->append(cell);
}
