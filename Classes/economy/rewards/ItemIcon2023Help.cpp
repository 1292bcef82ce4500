/*
 * Chooses the picture for a reward and puts it on a node, with a quality background for equipment
 * if the caller passes a frame. Callers start either from a resource id, for a single item, or
 * from a finished reward, for a heap. Both ways end in one helper that tells chests, equipment and
 * plain rewards apart.
 */
#include "economy/rewards/ItemIcon2023Help.h"

#include <algorithm>

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/tree/Node.h"

namespace {

// Chests and equipment have pictures of their own, so `picture` counts only for other rewards. If
// it is empty, the icon keeps what it had. The frame is touched only for equipment.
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

}  // namespace

void ItemIcon2023Help::setIcon(int rid, Node& icon, Node* frame) {
    using Factory = ResourceItemDataFactory;
    // Grey stands for a kind without a random quality.
    const EN_QUALITY_TYPE quality = RewardKind::of(Factory::getResourceType(rid)).options.quality;
    // The item is drawn at random later: only its quality is known.
    if (quality != QUALITY_GREY) return icon.setPicture(EquipCommonTools::getEquipQualityIconNode(quality));
    const ResourceItemData reward = Factory::createModel(rid, 1);
    // Looks up the kind again from the finished reward, because creating it can turn one kind into
    // another.
    show(reward, RewardKind::of(reward.resourceType).picture, icon, frame);
}

void ItemIcon2023Help::setHeap(const ResourceItemData& reward, Node& icon, Node* frame) {
    const RewardKind& kind = RewardKind::of(reward.resourceType);
    show(reward, kind.options.heap ? kind.options.heap : kind.picture, icon, frame);
}

void ItemIcon2023Help::fitIcon(int rid, Node& icon, Node* frame) {
    // Has to be measured before setIcon() changes the picture. For a box of 80 x 80 and a picture
    // of 160 x 100 the scale is min(0.5, 0.8) = 0.5, which keeps the proportions.
    const Size available = icon.getBoundingBox().size;
    setIcon(rid, icon, frame);
    const Size size = icon.getContentSize();
    icon.setScale(std::min(available.width / size.width, available.height / size.height));
}
