#pragma once

#include "economy/rewards/ResourceItemData.h"
#include "ui/base/CsbNode.h"

// A prize on the wheel.
class LotteryRewardItem : public CsbNode_abstract {
public:
    void refrehUIWithModel(const ResourceItemData& reward);
};

// The daily lucky wheel: the first spin is free, each further one costs a video.
class LayerLottery2021 : public BaseLayer {
public:
    static RefPtr<LayerLottery2021> create() { return make<LayerLottery2021>(); }
    bool init() override;

private:
    void showPrizes();
    // Shows whether the next spin is free or costs a video, or the waiting time until then.
    void refresh();
    void spinForVideo();
    void spin();
    void onStopped(int prize);
    void setSpinning(bool on);

    bool isSpinning = false;
};
