#include "economy/rewards/ResourceDisplayManager.h"

#include <utility>

#include "core/Session.h"
#include "kit/Log.h"

ResourceDisplayManager* ResourceDisplayManager::getInstance() { return &ofSession<ResourceDisplayManager>(); }

void ResourceDisplayManager::addRewardsToShow_delayTime(const ResourceItemData& item, OnClose onClose, float delay) {
    addRewardsToShow_delayTime(std::vector{item}, std::move(onClose), delay);
}

void ResourceDisplayManager::addRewardsToShow_delayTime(const std::vector<ResourceItemData>& items, OnClose onClose,
                                                        float) {
    pending.insert(pending.end(), items.begin(), items.end());
    setUIClosedCallBack(std::move(onClose));
    Log::error("nobody can show rewards yet");
}

void ResourceDisplayManager::setUIClosedCallBack(OnClose onClose) {
    if (onClose) onCloses.push_back(std::move(onClose));
}
