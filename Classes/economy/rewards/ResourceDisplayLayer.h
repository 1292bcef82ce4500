#pragma once

#include "economy/rewards/CommonRewardLayer.h"

// Shows the player what he has been given, until he taps it away.
class ResourceDisplayLayer : public CommonRewardLayer {
public:
    static constexpr Height height = Height::Rewards;
    static RefPtr<ResourceDisplayLayer> create() { return make<ResourceDisplayLayer>(); }
    void onEnter() override;
    void keyBackCallBack() override { find<ui::Widget>("clickPanel")->click(); }

    // A chest opens first; the rewards come when it is open.
    static constexpr float secondsToOpenChest = 92 / 60.0f;
    void openChest(const std::string& chestPicture);
    void displayResource(const std::vector<ResourceItemData>& items);
    // Once all rewards are out.
    virtual void showBtns();
    virtual void closeFunc();

    std::function<void()> closeCallback;

private:
    WeakPtr<Node> openingChest;
};
