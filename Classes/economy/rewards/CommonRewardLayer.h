#pragma once

#include <functional>
#include <vector>

#include "economy/rewards/ItemNode.h"
#include "ui/base/BaseLayer.h"

// Base of the reward screens: a row of tiles that pop up one after the other. Derived screens add title and buttons to
// the nodes "titleNode", "skillNode" and "btnNode"; "clickPanel" covers the window.
class CommonRewardLayer : public BaseLayer {
public:
    bool init() override;

    void loadAllReward(const std::vector<ResourceItemData>& all) { items = all; }
    // False when the row is empty or holds only losses.
    bool hasGain() const;
    void startPlayAnimation(std::function<void()> done);
    // Gives the rewards a second time, except those that can't be doubled, such as chests and trophies.
    void doubleReward(std::function<void(bool succeeded)> done);

private:
    void startShowReward(const std::function<void()>& done);

    std::vector<ResourceItemData> items;
    std::vector<WeakPtr<ItemNode>> tiles;  // by item; null for one without a tile
};
