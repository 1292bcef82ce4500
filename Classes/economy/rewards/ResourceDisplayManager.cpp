/*
 * Gathers rewards from different callers and shows them together in one pop-up. Adding a reward
 * opens an empty pop-up and starts a timer; when it fires, show() hands over everything pending.
 * Rewards that arrive after that wait until the player closes the window, which starts the next
 * round. The flag isCollecting separates the two phases.
 */
#include "economy/rewards/ResourceDisplayManager.h"

#include <algorithm>
#include <utility>

#include "core/MyTimeTools.h"
#include "core/Session.h"
#include "economy/rewards/ResourceDisplayLayer.h"
#include "engine/loop/Director.h"

ResourceDisplayManager* ResourceDisplayManager::getInstance() { return &ofSession<ResourceDisplayManager>(); }

void ResourceDisplayManager::addRewardsToShow_delayTime(const ResourceItemData& item, OnClose onClose, float delay) {
    addRewardsToShow_delayTime(std::vector{item}, std::move(onClose), delay);
}

void ResourceDisplayManager::addRewardsToShow_delayTime(const std::vector<ResourceItemData>& items, OnClose onClose,
                                                        float delay) {
    pending.insert(pending.end(), items.begin(), items.end());
    showCollectedRewards_delayTime(std::move(onClose), delay);
}

void ResourceDisplayManager::showCollectedRewards_delayTime(OnClose onClose, float delay) {
    setUIClosedCallBack(std::move(onClose));
    collect(delay);
}

void ResourceDisplayManager::setUIClosedCallBack(OnClose onClose) {
    // Kept until the next show(), even if no reward is pending yet.
    if (onClose) onCloses.push_back(std::move(onClose));
}

void ResourceDisplayManager::openChest(const std::string& chestPicture) {
    // Only an open, still empty pop-up can play a chest.
    if (!getPopUp() || !isCollecting) return;
    popUp->openChest(chestPicture);
    // Restarts the timer with the length of the animation, about 1.5 seconds, so that the rewards
    // don't cover the chest.
    collect(ResourceDisplayLayer::secondsToOpenChest);
}

ResourceDisplayLayer* ResourceDisplayManager::getPopUp() const {
    return popUp && popUp->isRunning() ? popUp.get() : nullptr;
}

// The pop-up opens empty at once, to block other input while rewards are collected.
void ResourceDisplayManager::collect(float delay) {
    // Returning early loses nothing, as the rewards stay pending. While a filled pop-up is open,
    // its close callback calls collect() again.
    if (pending.empty() || !Director::In().getRunningScene() || (getPopUp() && !isCollecting)) return;
    if (!getPopUp()) {
        popUp = openPopUp(ResourceDisplayLayer::create());
        isCollecting = true;
    }
    // The wait is at least a sixtieth of a second, even for a delay of 0.
    MyTimeTools::scheduleOnce(std::max(delay, 1 / 60.0f), "CollectRewardManager_scheduleKey",
                              [](float) { getInstance()->show(); });
}

void ResourceDisplayManager::show() {
    // The pop-up can vanish during the wait, for example with its scene. The pending rewards then
    // get a new one.
    if (!getPopUp()) return collect(defaultDelay);
    isCollecting = false;
    // Takes the callbacks along, so those added from now on belong to the next pop-up.
    popUp->closeCallback = [callbacks = std::exchange(onCloses, {})] {
        ResourceDisplayManager& next = *getInstance();
        // The layer is still running at this point. Without the reset, collect() would take it for
        // an open, filled pop-up and return.
        next.popUp = nullptr;
        // Comes before the callbacks, so rewards they add join a pop-up that this call has opened.
        next.collect(defaultDelay);
        for (const OnClose& callback : callbacks) callback();
    };
    popUp->displayResource(std::exchange(pending, {}));
}
