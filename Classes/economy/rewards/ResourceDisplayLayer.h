#pragma once

#include "economy/rewards/CommonRewardLayer.h"

// The reward pop-up: shows new rewards until the player taps.
class ResourceDisplayLayer : public CommonRewardLayer {
public:
    static constexpr ZOrder zOrder = ZOrder::Rewards;
    static RefPtr<ResourceDisplayLayer> create() { return make<ResourceDisplayLayer>(); }
    void onEnter() override;
    void keyBackCallBack() override { find<ui::Widget>("clickPanel")->click(); }

    // Plays the opening of a chest, before the rewards are shown.
    static constexpr float secondsToOpenChest = 92 / 60.0f;
    void openChest(const std::string& chestPicture);
    void displayResource(const std::vector<ResourceItemData>& items);
    // Called when all rewards are visible.
    virtual void showBtns();
    virtual void closeFunc();

    std::function<void()> closeCallback;

private:
    WeakPtr<Node> openingChest;
};
