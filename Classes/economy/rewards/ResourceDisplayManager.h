#pragma once

#include <functional>
#include <vector>

#include "economy/rewards/ResourceItemData.h"
#include "engine/base/Ref.h"

class ResourceDisplayLayer;

// Collects new rewards for the reward pop-up. Those within about half a second share one; later ones get the next.
class ResourceDisplayManager {
public:
    using OnClose = std::function<void()>;
    static constexpr float defaultDelay = 0.5f;

    static ResourceDisplayManager* getInstance();

    // Each new reward restarts the delay. `onClose` runs when the player closes the pop-up.
    void addRewardsToShow_delayTime(const ResourceItemData& item, OnClose onClose = nullptr,
                                    float delay = defaultDelay);
    void addRewardsToShow_delayTime(const std::vector<ResourceItemData>& items, OnClose onClose = nullptr,
                                    float delay = defaultDelay);
    // Shows the rewards collected so far after this delay.
    void showCollectedRewards_delayTime(OnClose onClose, float delay = defaultDelay);
    // Plays the opening of a chest before the rewards that are being collected.
    void openChest(const std::string& chestPicture);
    // Adds a callback to the next pop-up without opening one.
    void setUIClosedCallBack(OnClose onClose);

private:
    // Null also when the pop-up's scene has been left and is fading out.
    ResourceDisplayLayer* getPopUp() const;
    void collect(float delay);
    void show();

    std::vector<ResourceItemData> pending;
    std::vector<OnClose> onCloses;
    WeakPtr<ResourceDisplayLayer> popUp;
    bool isCollecting = false;  // the pop-up is still empty
};
