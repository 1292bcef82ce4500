#include "economy/rewards/ItemIcon2023Help.h"

#include <algorithm>

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/scene/Node.h"

namespace {

void show(const ResourceItemData& reward, const char* picture, Node& icon, Node* frame) {
    if (reward.chestId) {
        icon.setPicture(ResourceItemDataFactory::getChestModel(reward.chestId).getChestFileName());
    } else if (const Equip_abstract* const equip = reward.getEquip()) {
        icon.setPicture(EquipCommonTools::getEquipFileName(equip->info));
        if (frame) frame->setPicture(EquipCommonTools::getQualityBgFileName(equip->info.quality, true));
        if (frame) frame->setVisible(true);
    } else if (*picture) {
        icon.setPicture(picture);
    }
}

void fit(Node& icon, Size room) {
    const Size size = icon.getContentSize();
    icon.setScale(std::min(room.width / size.width, room.height / size.height));
}

}  // namespace

void ItemIcon2023Help::setIcon(int rid, Node& icon, Node* frame) {
    const RewardKind& kind = RewardKind::of(ResourceItemDataFactory::getResourceType(rid));
    // Nobody can say yet which pieces of a quality they will be.
    const bool isDrawn = kind.quality != QUALITY_GREY;
    show(isDrawn ? ResourceItemData(kind.type, 1) : ResourceItemDataFactory::createModel(rid, 1), kind.picture, icon,
         frame);
}

void ItemIcon2023Help::setHeap(const ResourceItemData& reward, Node& icon, Node* frame) {
    show(reward, RewardKind::of(reward.resourceType).heap, icon, frame);
}

void ItemIcon2023Help::fitIcon(int rid, Node& icon, Node* frame) {
    const Size room = icon.getBoundingBox().size;
    setIcon(rid, icon, frame);
    fit(icon, room);
}

void ItemIcon2023Help::fitHeap(const ResourceItemData& reward, Node& icon) {
    const Size room = icon.getBoundingBox().size;
    setHeap(reward, icon);
    fit(icon, room);
}
