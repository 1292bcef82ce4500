/*
 * Fills the row of offers with the starter pack, then the league's pack, each only if its
 * shouldShow() allows it. The inherited init() must create the list first.
 */
#include "menu/entries/RightItemsContainerNode.h"

#include "menu/entries/OfferNode.h"

bool RightItemsContainerNode::init() {
    if (!ItemsContainerNode_abstract::init()) return false;
    add<StarterPkgNode>("MainLayer/StartPkgNode.csb");
    add<PkgNode>("MainLayer/PkgNode.csb");
    return true;
}

void RightItemsContainerNode::addListView() {
    list->setDirection(ui::ScrollView::Horizontal);
    list->setContentSize({300, 100});
    list->setAnchorPoint({0, 0.5f});
}
