#include "economy/shop/MenuShop2021.h"

#include <algorithm>

#include "NetSystem/host/ADSdk.h"
#include "economy/shop/ShopSections.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"

namespace {

struct Section {
    EN_SHOP2021_TYPE type;
    const char* tab;
    Size size;
    float end;  // scroll position in percent where the next one begins, for a list of the designed width
    RefPtr<Node> (*create)();
};

// In the order of the list.
constexpr Section sections[] = {
    {EN_SHOP2021_TYPE::Day, "btnDay", {550, 440}, 7, createDayItem},
    {EN_SHOP2021_TYPE::Chests, "btnChest", {433, 440}, 10.86f, createChestItem},
    {EN_SHOP2021_TYPE::PkScore, "btnSnsScore", {706, 440}, 38.18f, createSnsPointItem},
    {EN_SHOP2021_TYPE::Energy, "btnEndurance", {650, 440}, 70.4f, createEnduranceItem},
    {EN_SHOP2021_TYPE::Diamonds, "btnGem", {410, 440}, 95.88f, createGemItem},
    {EN_SHOP2021_TYPE::Coins, "btnCoin", {410, 440}, 101, createCoinItem},
};

constexpr Size designSize = {1136, 486};  // the list's width, and the height of the shelf around it

int getTab(EN_SHOP2021_TYPE type) {
    const auto* const section = std::ranges::find(sections, type, &Section::type);
    return section == std::end(sections) ? 0 : int(section - sections);
}

}  // namespace

bool MenuShop2021::init(EN_SHOP2021_TYPE type) {
    if (!BaseLayer::init()) return false;
    initRootNode("Shop2021/MenuShop2021.csb", false);
    addSections();
    fitList();
    btnChangeStatue(getTab(type));
    after(0.1f, [this] { fillSections(); });
    ADSdk::getInstance()->trackGameEvent("enter_page", {{"page", "shop"}, {"count", 1}});
    return true;
}

void MenuShop2021::addSections() {
    list = find<ui::ListView>("list");
    list->setBounceEnabled(true);
    list->setScrollBarEnabled(false);
    list->addEventListener([this](Node&, int) { onScrollEvent(); });
    for (int i = 0; i < int(std::size(sections)); ++i) {
        const RefPtr<ui::Layout> container = ui::Layout::create();
        container->setContentSize(sections[i].size);
        list->append(container);
        onTap(sections[i].tab, [this, i] { scrollTo(i); });
    }
}

// A tall window scales the goods up, and shows less of the list.
void MenuShop2021::fitList() {
    constexpr float maxScale = 1.5f;  // the widest section still fits
    const float scale = std::min(find<Node>("Shelf")->getContentSize().height / designSize.height, maxScale);
    list->setScale(scale);
    list->setContentSize({designSize.width / scale, list->getContentSize().height});
}

// Called after the page has opened, because creating the sections takes a moment.
void MenuShop2021::fillSections() {
    constexpr int visibleAtStart = 2;  // sections
    if (currentTab >= visibleAtStart) list->scrollToItem(currentTab);
    for (int i = 0; i < int(std::size(sections)); ++i) {
        const RefPtr<Node> section = sections[i].create();
        section->setPosition({sections[i].size.width / 2, sections[i].size.height / 2});
        list->getItem(i)->addChild(section);
    }
}

// ---- Tabs

void MenuShop2021::scrollTo(EN_SHOP2021_TYPE type) { scrollTo(getTab(type)); }

void MenuShop2021::scrollTo(int tab) {
    if (tab == currentTab) return;
    btnChangeStatue(tab);
    tabToReach = tab;
    list->scrollToItem(tab, 0.3f);
}

// Measured at the middle of the view, so that its width doesn't matter.
float MenuShop2021::getScrolledPercent() const {
    const float total = list->getInnerContainerSize().width, visible = list->getContentSize().width;
    const float scrolled = list->getScrolledPercent() / 100 * (total - visible) + (visible - designSize.width) / 2;
    return std::clamp(scrolled / (total - designSize.width) * 100, 0.0f, 100.0f);
}

void MenuShop2021::onScrollEvent() {
    const auto* const section = std::ranges::upper_bound(sections, getScrolledPercent(), {}, &Section::end);
    const int tab = int(section - sections);
    // While the list scrolls to a tapped tab, the tabs between aren't selected, unless a finger stops the list.
    if (tab == tabToReach || list->isHighlighted()) tabToReach = -1;
    if (tabToReach < 0) btnChangeStatue(tab);
}

void MenuShop2021::btnChangeStatue(int tab) {
    currentTab = tab;
    for (int i = 0; i < int(std::size(sections)); ++i) {
        Node* const button = find<Node>(sections[i].tab);
        find<Node>(button, "select")->setVisible(i == tab);
        find<ui::Text>(button, "Text")->setTextColor(i == tab ? Color4B{0, 0, 0, 255} : Color4B{255, 255, 255, 255});
    }
}
