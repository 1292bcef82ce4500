/*
 * Runs the equipment page: tabs choose a type, a table shows its items, and buttons wear, remove
 * or upgrade the selected one. The state in the middle is `shown`, the items of the current type,
 * and `selected`, one of them. showType() fills the first, select() sets the second and tries the
 * item on the figure, and refresh() redraws cards, bars and buttons from both. Changes go out as
 * network requests, and the page redraws at EquipDataManager::changedEvent. Trying on is only a
 * preview, which resetFigure() ends.
 */
#include "menu/equip/EquipLayer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/equip/EquipWearing.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "engine/loop/Events.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/MainLayer5.h"
#include "menu/equip/EquipCell.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

// The value at which a bar is full, also shown behind the slash.
constexpr int maxProperty = 100;

struct PropertyBar {
    EN_PROPERTY_TYPE property;
    const char* container;
    int titleId;
};
constexpr PropertyBar propertyBars[] = {{PROPERTY_HIT, "progressContainer00", text::precision},
                                        {PROPERTY_ENDURANCE, "progressContainer01", text::stamina},
                                        {PROPERTY_SPEED, "progressContainer02", text::speed}};

EquipDataManager* equips() { return EquipDataManager::getInstance(); }

}  // namespace

// The figure may be null; the page then works without a preview.
bool EquipLayer::init(PlayerAnimate* newFigure) {
    if (!BaseLayer::init()) return false;
    figure = newFigure;
    initRootNode("MenuEquip/MenuEquip.csb", false);
    play("startAnim");
    // A tap on the border ends the preview but keeps the selection.
    find<ui::Widget>("borderPanel")->addClickEventListener([this](Node&) { resetFigure(); });
    initTabs();
    initCards();
    initButtons();
    for (const auto& [property, container, titleId] : propertyBars)
        setTextWithLanguage(find<ui::Text>(find<Node>(container), "progressTitleText"), titleId, 20);
    showProperties();
    Events::In().listen(
        EquipDataManager::changedEvent, [this](void*) { refresh(); }, this);
    return true;
}

void EquipLayer::initTabs() {
    constexpr std::pair<const char*, EN_EQUIP_TYPE> names[] = {{"equipWearing0", EQUIP_RACKET},
                                                               {"equipWearing1", EQUIP_BODY},
                                                               {"equipWearing2", EQUIP_FOOT},
                                                               {"equipWearing3", EQUIP_HEAD},
                                                               {"equipWearing5", EQUIP_SUIT}};
    for (const auto& [name, type] : names) {
        // Indexed by the type's value, not by the number in the node's name. showType()
        // dereferences every tab, so no slot may stay empty.
        tabs[size_t(type)] = find<EquipWearing>(name);
        // The closure outlives the loop, so it takes its own copy of the type.
        tabs[size_t(type)]->initAfterLoadFromCsb(type, [this, type = type] { showType(type); });
    }
}

void EquipLayer::initCards() {
    Node* const panel = find<Node>("equipCardsPanel");
    // The layer supplies the cells and their size, and as the delegate set below it also receives
    // the taps.
    cards = WTableView::create(this, panel->getContentSize());
    cards->setDirection(WScrollView_raw::Horizontal);
    cards->tableDelegate = this;
    panel->addChild(cards);
}

void EquipLayer::initButtons() {
    // Returns the button, so that the upgrade button can be handed on to its manager.
    const auto bind = [this](const char* name, void (EquipLayer::*click)(), const char* sound = "button") {
        auto* const button = find<ui::Button>(name);
        enableButtonScaleAct(button, 0.1f);
        onTap(*button, std::bind(click, this), sound);
        return button;
    };
    bind("wearBtn", &EquipLayer::wearBtnClicked);
    bind("unwearBtn", &EquipLayer::unwearBtnClicked);
    // Can only be built now, as it needs the loaded button. showButtons() relies on it, so this
    // has to happen before the first selection.
    upgradeButton.emplace(bind("upgradeBtn", &EquipLayer::upgradeBtnClicked, "levelup2"), text::upgrade);
    setTextWithLanguage(find<ui::Text>("wearBtnText"), text::equip, 40);
    setTextWithLanguage(find<ui::Text>("unwearBtnText"), text::remove, 40);
}

// The first type is chosen here and not in init(), so the cards' start animation plays after the
// transition. The tutorial goes first and picks its own type.
void EquipLayer::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    if (TutorialSystem::isNeedEquipTutorial()) return startWearTutorial();
    const EN_EQUIP_TYPE newest = equips()->getEquipTypeToGuideAndSetNull();
    showType(newest == EQUIP_NONE ? EQUIP_RACKET : newest);
}

void EquipLayer::onExit() {
    // The figure comes from outside the page, so a preview must not stay on it.
    resetFigure();
    BaseLayer::onExit();
}

// ---- Choosing

void EquipLayer::showType(EN_EQUIP_TYPE type) {
    // Tapping the current tab again keeps the selected item and doesn't replay the cards'
    // animation.
    if (selected && selected->info.type == type) return;
    for (EquipWearing* tab : tabs) tab->setIsSelected(tab->getEquipType() == type);
    resetFigure();
    shown = equips()->getEquipsCollection(type)->getDisplayList();
    // Needs at least one item in the list. Selecting before reloadData() means that the new cells
    // are already drawn with the right one highlighted.
    select(shown.front());
    cards->reloadData();
    for (size_t i = 0; i < shown.size(); ++i) {
        // A card without a cell at the moment is null and is skipped.
        if (auto* card = static_cast<EquipCell*>(cards->cellAtIndex(long(i)))) card->playStartAnim();
    }
}

// Besides previewing the item, this reports it as seen. The figure is dressed on top of what it
// wears now, and wearing for real takes the button.
void EquipLayer::select(const Equip_abstract* equip) {
    selected = equip;
    equips()->setSeen_network(equip);
    if (figure) EquipDataManager::tryEquip(figure->getSkeleton(), equip);
    refresh();
}

void EquipLayer::resetFigure() {
    if (figure) EquipDataManager::wearSelf(figure->getSkeleton());
}

// ---- Showing

void EquipLayer::refresh() {
    // Updates the existing cells in place, which keeps the scroll position; the others are drawn
    // from current data when the table asks for them.
    for (size_t i = 0; i < shown.size(); ++i) {
        if (auto* card = static_cast<EquipCell*>(cards->cellAtIndex(long(i))))
            card->updateCellWithData(shown[i], shown[i] == selected);
    }
    showProperties();
    // The event can arrive before the first selection, when there is no item to show buttons for.
    if (selected) showButtons();
}

void EquipLayer::showProperties() {
    for (const PropertyBar& bar : propertyBars) {
        Node* const container = find<Node>(bar.container);
        const int value = equips()->getPlayerEquipProperty(bar.property);
        // A value of 45 scales the bar to 0.45. At 130 the bar stops at full width while the text
        // still reads 130/100.
        find<Node>(container, "progressPanel")->setScaleX(std::min(float(value) / maxProperty, 1.0f));
        find<ui::Text>(container, "progressText")->setString(std::to_string(value) + "/" + std::to_string(maxProperty));
    }
}

void EquipLayer::showButtons() {
    // The two panels exclude each other: an owned item gets the buttons, a missing one a hint
    // where to find it.
    find<Node>("buttonsPanel")->setVisible(selected->isOwned());
    find<Node>("extraPanel")->setVisible(!selected->isOwned());
    const bool isFromEvents = selected->info.type == EQUIP_HEAD || selected->info.type == EQUIP_SUIT;
    setTextWithLanguage(find<ui::Text>("extraText"), isFromEvents ? text::wonInEvents : text::foundInChests, 27);

    find<Node>("wearBtn")->setVisible(!selected->isWorn());
    find<Node>("unwearBtn")->setVisible(selected->isWorn());
    if (selected->isMaxLevel()) return upgradeButton->showCenterText(text::max);
    // Only missing pieces disable the button. Missing coins turn the price red, and the click
    // handles them.
    upgradeButton->showPrice(selected->getUpgradeCoin(), selected->isPiecesEnoughToUpgrade());
}

Size EquipLayer::cellSizeForTable(WTableView*) { return EquipCell::size; }

RefPtr<WTableViewCell> EquipLayer::tableCellAtIndex(WTableView* table, long idx) {
    // Takes a cell that is no longer in use, and creates one only if there is none.
    RefPtr<WTableViewCell> cell = table->dequeueCell();
    if (!cell) cell = EquipCell::create();
    const Equip_abstract* equip = shown[size_t(idx)];
    static_cast<EquipCell*>(cell.get())->updateCellWithData(equip, equip == selected);
    return cell;
}

void EquipLayer::tableCellTouched(WTableView*, WTableViewCell* cell) {
    SoundControl::sharedCenter()->myPlayEffect("Inject");
    // The cells are in the order of `shown`, so the index of the cell is also that of the item.
    select(shown[size_t(cell->getIdx())]);
}

// ---- The tutorial

void EquipLayer::startWearTutorial() {
    showType(EQUIP_BODY);
    const auto toWear =
        std::ranges::find_if(shown, [](const Equip_abstract* equip) { return equip->isOwned() && !equip->isWorn(); });
    // With nothing left to put on, the tutorial goes straight to upgrading. showType() has already
    // selected an item, which that step needs.
    if (toWear == shown.end()) return startUpgradeTutorial();
    select(*toWear);
    // The offset from the beginning is the card's index in the table.
    TutorialSystem::checkUseEquipTutorial(*cards->cellAtIndex(toWear - shown.begin()), *find<ui::Button>("wearBtn"));
}

void EquipLayer::startUpgradeTutorial() {
    const auto pointToBackButton = [] { MainLayer5::Inst->showBackBtnTutorial(); };
    auto* const button = find<ui::Button>("upgradeBtn");
    const bool isAffordable = NetDataCenter::getInstance()->getUserInfo().CoinsNum >= selected->getUpgradeCoin();
    // The step is offered only if the upgrade can go through, with enough pieces and coins;
    // otherwise the tutorial moves on to the back button.
    if (!selected->isPiecesEnoughToUpgrade() || !isAffordable) return pointToBackButton();
    // The tutorial's tap has to start the upgrade itself, then points to the way back. ifAlive
    // guards the callback, as the page may be gone by then.
    TutorialSystem::tutorialEquipUpgrade(*button, ifAlive(this, [=, this] {
        upgradeBtnClicked();
        pointToBackButton();
    }));
}

// ---- Buttons

// Disables for a moment the button that replaces the pressed one: a double click would undo the action.
void EquipLayer::blockBriefly(const char* name) {
    auto* const button = find<ui::Button>(name);
    button->setTouchEnabled(false);
    button->after(0.5f, [button] { button->setTouchEnabled(true); });
}

void EquipLayer::wearBtnClicked() {
    blockBriefly("unwearBtn");
    // Noted now, because the answer comes later, when the tutorial may have moved on.
    const bool isTutorial = TutorialSystem::isNeedEquipTutorial();
    // The two calls below pass no callbacks of their own; the outcome is handled here. The figure
    // is reset after a failure too, so it shows what is really worn, but the tutorial advances
    // only on success.
    const Batch batch("wearBtnClicked", ifAlive(this, [this, isTutorial](bool succeeded) {
                          resetFigure();
                          if (!isTutorial || !succeeded) return;
                          TutorialSystem::In().nextStep();
                          startUpgradeTutorial();
                      }));
    equips()->wearEquip_network(selected, nullptr);
    if (isTutorial) TutorialSystem::saveTutotiralStep_netWork(TutorialSystem::PlayAgain, nullptr);
}

void EquipLayer::unwearBtnClicked() {
    blockBriefly("wearBtn");
    // The reset waits for the answer, so that the figure is dressed from the updated state.
    equips()->unwearEquip_network(selected, ifAlive(this, [this](bool) { resetFigure(); }));
}

void EquipLayer::upgradeBtnClicked() {
    // Kept for onUpgraded(), since the item may ask for a different price after the upgrade.
    const int price = selected->getUpgradeCoin();
    if (!IapNewSystemUtil::canPayCoins(price)) return;
    // The item is captured as well: the player may select another card before the answer arrives.
    equips()->upgradeEquip_network(selected, ifAlive(this, [this, equip = selected, price](bool succeeded) {
                                       if (succeeded) onUpgraded(equip, price);
                                   }));
}

void EquipLayer::onUpgraded(const Equip_abstract* equip, int price) {
    // Indexed by the value of the quality, so the order must follow the enum; the value 0 has no
    // name.
    constexpr const char* qualities[] = {"", "green", "blue", "purple", "orange"};
    // Spending is tracked as a negative number: a price of 300 becomes -300.
    ADSdk::Map properties{{"quality", qualities[equip->info.quality]}, {"count", 1}, {"cost", -price}};
    ADSdk::getInstance()->trackGameEvent("equip_upgrade", properties);

    const auto found = std::ranges::find(shown, equip);
    // The player may have switched to another type in the meantime. The upgrade is tracked all the
    // same, but there is no card to animate.
    if (found == shown.end()) return;
    if (auto* card = static_cast<EquipCell*>(cards->cellAtIndex(found - shown.begin()))) card->playUpgradeAnim();
}
