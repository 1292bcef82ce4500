#pragma once

#include "ui/base/BaseLayer.h"

namespace ui {
class ListView;
}

// The section that the shop opens with. Gift packs have a pop-up of their own.
enum class EN_SHOP2021_TYPE : int { Day, Coins, Diamonds, GiftPacks, Chests, Energy, PkScore };

// The shop, a page of the main menu: one long list with a section for each kind of goods, and a tab for each section.
class MenuShop2021 : public BaseLayer {
public:
    static RefPtr<MenuShop2021> create(EN_SHOP2021_TYPE type) { return make<MenuShop2021>(type); }
    using BaseLayer::init;
    bool init(EN_SHOP2021_TYPE type);
    // Scrolls to this section.
    void scrollTo(EN_SHOP2021_TYPE type);

private:
    void addSections();
    void fitList();
    void fillSections();
    void scrollTo(int tab);
    float getScrolledPercent() const;
    void onScrollEvent();
    void btnChangeStatue(int tab);

    ui::ListView* list = nullptr;
    int currentTab = 0;
    int tabToReach = -1;  // while the list scrolls there
};
