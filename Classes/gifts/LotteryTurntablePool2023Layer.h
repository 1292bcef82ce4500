#pragma once

#include <functional>
#include <vector>

#include "ui/base/BaseLayer.h"

// Lets the player choose a pool of prizes by its main prize.
class LotteryTurntablePool2023Layer : public BaseLayer {
public:
    static RefPtr<LotteryTurntablePool2023Layer> create() { return make<LotteryTurntablePool2023Layer>(); }
    bool init() override;
    // Fills the list, with the current pool selected. The callback runs when the player confirms his choice.
    void setSelectPoolCB(int pool, std::function<void(int pool)> onSelected);

private:
    void addPrize(Node* cell, int rid);
    void select(int pool, const Node* marker);

    std::function<void(int)> callback;
    std::vector<Node*> markers;
    int selected = 1;
};
