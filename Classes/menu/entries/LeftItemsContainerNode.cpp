/*
 * Fills the left column of the menu, in the order of the calls to add(). The inherited init() has
 * to come first, as it creates the list. Entries that are still locked come back as null, hence
 * the checks. Taps on the shop and the ranks go to the menu; the other entries open their own
 * content.
 */
#include "menu/entries/LeftItemsContainerNode.h"

#include "menu/entries/FreeAdCoinsNode.h"
#include "menu/entries/LeftItem_abstract.h"

bool LeftItemsContainerNode::init(Protocol_LeftItemsContainer& menu) {
    if (!init()) return false;
    ShopNode* const shop = add<ShopNode>("MainLayer/ShopNode.csb");
    if (shop) shop->setClickedCallback([&menu] { menu.ProtocolLeftItemsContainer_showShop(); });
    SnsNode* const ranks = add<SnsNode>("MainLayer/SnsNode.csb");
    if (ranks) ranks->setClickedCallback([&menu] { menu.ProtocolLeftItemsContainer_showNetRank(); });
    add<LotteryNode>("MainLayer/LotteryNode.csb");
    add<OfflineNode>("MainLayer/OfflineNode.csb");
    add<FreeAdCoinsNode>("MainLayer/FreeAdCoinsNode.csb");
    return true;
}

void LeftItemsContainerNode::addListView() {
    list->setContentSize({100, 470});
    list->setAnchorPoint({0.5f, 1});
    list->setPosition({0, -10});
}
