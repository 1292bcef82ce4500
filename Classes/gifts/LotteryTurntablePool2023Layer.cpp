/*
 * Lists the main prizes on offer and reports the pool of the one that the player confirms. A tap
 * on a cell merely moves the selection; the confirm button passes it to the callback and leaves.
 * setSelectPoolCB() must follow creation, as it supplies both the list and the callback.
 */
#include "gifts/LotteryTurntablePool2023Layer.h"

#include "economy/rewards/ItemIcon2023Help.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/ListView.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"
#include "gifts/RewardCells.h"

using Data = LotteryTurntable2023DataSingleton;

bool LotteryTurntablePool2023Layer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("2023LotteryTurntable/2023LotteryPool.csb", true);
    onTap("FreeBuyBtn", [this] {
        callback(selected);
        leave();
    });
    return true;
}

void LotteryTurntablePool2023Layer::setSelectPoolCB(int pool, std::function<void(int)> onSelected) {
    constexpr CellRow row = {"2023LotteryTurntable/LotteryPoolItem5.csb", "item_", {460, 92}, {230, 46}};
    // Set before the cells are added, because addPrize() compares it with each cell's pool to show
    // the marker.
    selected = pool;
    callback = std::move(onSelected);
    const std::vector<int> prizes = Data::getOfferedPrizes();
    const std::vector<Node*> cells = addCells(*find<ui::ListView>("ListView_1"), row, prizes.size());
    for (size_t i = 0; i < prizes.size(); ++i) addPrize(cells[i], prizes[i]);
}

void LotteryTurntablePool2023Layer::addPrize(Node* cell, int rid) {
    ItemIcon2023Help::setIcon(rid, *find<Sprite>(cell, "icon"), find<Sprite>(cell, "Bg"));
    const int pool = Data::getPoolRoundByRid(rid);
    Node* const marker = find<Node>(cell, "Select");
    marker->setVisible(pool == selected);
    markers.push_back(marker);
    find<ui::Widget>(cell, "Panel")->addClickEventListener([this, pool, marker](Node&) { select(pool, marker); });
}

void LotteryTurntablePool2023Layer::select(int pool, const Node* marker) {
    selected = pool;
    // Compares markers rather than pools, so one cell stays marked even if several prizes lead to
    // the same pool.
    for (Node* other : markers) other->setVisible(other == marker);
}
