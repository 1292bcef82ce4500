#include "menu/entries/LeftItemsContainerNode.h"

#include "engine/scene/SceneFile.h"
#include "menu/MenuPages.h"
#include "menu/entries/FreeAdCoinsNode.h"
#include "menu/entries/LeftItem_abstract.h"

bool LeftItemsContainerNode::init(Protocol_LeftItemsContainer& menu) {
    if (!init()) return false;
    if (MenuPage::find(MainLayer5::Shop)) {
        add<ShopNode>("MainLayer/ShopNode.csb", [&menu] { menu.ProtocolLeftItemsContainer_showShop(); });
    }
    if (MenuPage::find(MainLayer5::Leaderboards)) {
        add<SnsNode>("MainLayer/SnsNode.csb", [&menu] { menu.ProtocolLeftItemsContainer_showNetRank(); });
    }
    add<FreeAdCoinsNode>("MainLayer/FreeAdCoinsNode.csb");
    return true;
}

template <class Entry> void LeftItemsContainerNode::add(const char* file, std::function<void()> callback) {
    if (!Entry::shouldShow()) return;
    const RefPtr<Node> loaded = SceneFile::load(file);
    auto* const entry = dynamic_cast<Entry*>(loaded.get());
    if (!entry) return;  // the loader has said why
    if (callback) entry->setClickedCallback(std::move(callback));
    createAndAddContainerLayOut(*entry);
}

void LeftItemsContainerNode::addListView() {
    list->setContentSize({100, 470});
    list->setAnchorPoint({0.5f, 1});
    list->setPosition({0, -10});
}
