#pragma once

#include <functional>
#include <vector>

#include "economy/rewards/ResourceItemData.h"
#include "engine/base/Ref.h"

class ResourceDisplayLayer;

// Shows the player what he has been given. Whatever comes within half a second or so stands in one pop-up; what comes
// while that one is open gets the next.
class ResourceDisplayManager {
public:
    using OnClose = std::function<void()>;
    static constexpr float usualDelay = 0.5f;

    static ResourceDisplayManager* getInstance();

    // Each new reward puts off the pop-up by its delay. `onClose` runs when the player has closed it.
    void addRewardsToShow_delayTime(const ResourceItemData& item, OnClose onClose = nullptr, float delay = usualDelay);
    void addRewardsToShow_delayTime(const std::vector<ResourceItemData>& items, OnClose onClose = nullptr,
                                    float delay = usualDelay);
    // What has come so far is shown after this delay.
    void showCollectedRewards_delayTime(OnClose onClose, float delay = usualDelay);
    // What is about to be shown comes out of a chest, which opens first.
    void openChest(const std::string& chestPicture);
    // Waits for the next pop-up without opening one.
    void setUIClosedCallBack(OnClose onClose);

private:
    // Null also when its scene has been left, and only fades away.
    ResourceDisplayLayer* getPopUp() const;
    void collect(float delay);
    void show();

    std::vector<ResourceItemData> pending;
    std::vector<OnClose> onCloses;
    WeakPtr<ResourceDisplayLayer> popUp;
    bool isCollecting = false;  // the pop-up is still empty
};
