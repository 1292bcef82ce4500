#pragma once

#include "economy/rewards/ResourceItemData.h"
#include "ui/base/CsbNode.h"

// A prize on the wheel.
class LotteryRewardItem : public CsbNode_abstract {
public:
    void refrehUIWithModel(const ResourceItemData& reward);
};

// The wheel of the day: one turn is free, each other one costs a video.
class LayerLottery2021 : public BaseLayer {
public:
    static RefPtr<LayerLottery2021> create() { return make<LayerLottery2021>(); }
    bool init() override;

private:
    void showPrizes();
    // Which turn is next, or how long it takes until then.
    void refresh();
    void drawForVideo();
    void turn();
    void arrive(int prize);
    void setTurning(bool on);

    bool isTurning = false;
};
