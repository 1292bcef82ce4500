#pragma once

#include <functional>
#include <vector>

#include "economy/rewards/ItemNode.h"
#include "ui/base/BaseLayer.h"

// A row of rewards that pop up one beside the other. Title and buttons come from the screens that derive from it, into
// the nodes "titleNode", "skillNode" and "btnNode"; "clickPanel" is as large as the window.
class CommonRewardLayer : public BaseLayer {
public:
    bool init() override;

    void loadAllReward(const std::vector<ResourceItemData>& all) { items = all; }
    // False when all that the row tells of is a loss, or nothing.
    bool hasGain() const;
    void startPlayAnimation(std::function<void()> done);
    // Gives once more what can be given twice: no chests, trophies or stars.
    void doubleReward(std::function<void(bool succeeded)> done);

private:
    void startShowReward(const std::function<void()>& done);

    std::vector<ResourceItemData> items;
    std::vector<WeakPtr<ItemNode>> tiles;  // one for each item, null where it has none
};
