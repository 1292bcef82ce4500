#pragma once

#include <array>
#include <optional>
#include <vector>

#include "core/EquipTypes.h"
#include "menu/equip/CustomButtonManager.h"
#include "ui/base/BaseLayer.h"
#include "ui/lists/WTableView.h"

class EquipWearing;
class PlayerAnimate;
struct Equip_abstract;

// The equipment page of the main menu: a tab for each type, its cards, and buttons to wear, remove or upgrade the
// selected item. The menu's figure tries it on.
class EquipLayer : public BaseLayer, private WTableViewDataSource, private WTableViewDelegate {
public:
    static RefPtr<EquipLayer> create(PlayerAnimate* figure) { return make<EquipLayer>(figure); }
    using BaseLayer::init;
    bool init(PlayerAnimate* figure);
    void onEnterTransitionDidFinish() override;
    void onExit() override;

private:
    void initTabs();
    void initCards();
    void initButtons();

    void showType(EN_EQUIP_TYPE type);
    void select(const Equip_abstract* equip);
    void refresh();
    void showProperties();
    void showButtons();
    void resetFigure();

    // The tutorial: wear something, then upgrade it.
    void startWearTutorial();
    void startUpgradeTutorial();

    void blockBriefly(const char* name);
    void wearBtnClicked();
    void unwearBtnClicked();
    void upgradeBtnClicked();
    void onUpgraded(const Equip_abstract* equip, int price);

    Size cellSizeForTable(WTableView*) override;
    long numberOfCellsInTableView(WTableView*) override { return long(shown.size()); }
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView*, long idx) override;
    void tableCellTouched(WTableView*, WTableViewCell* cell) override;

    WeakPtr<PlayerAnimate> figure;
    std::array<EquipWearing*, EQUIP_SUIT + 1> tabs{};
    RefPtr<WTableView> cards;
    std::vector<const Equip_abstract*> shown;  // sorted when the tab was opened
    const Equip_abstract* selected = nullptr;
    std::optional<CustomButtonManager> upgradeButton;
};
