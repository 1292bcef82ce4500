#include "economy/rewards/ItemIcon2023Help.h"

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/draw/Sprite.h"

namespace {

void setEquip(const Equip_abstract* equip, Sprite& icon, Sprite* frame) {
    if (!equip) return;
    icon.setPicture(EquipCommonTools::getEquipFileName(equip->info));
    if (!frame) return;
    frame->setPicture(EquipCommonTools::getQualityBgFileName(equip->info.quality, true));
    frame->setVisible(true);
}

}  // namespace

void ItemIcon2023Help::setIcon(int rid, Sprite& icon, Sprite* frame) {
    using Make = ResourceItemDataFactory;
    switch (const EN_RESOURCE_TYPE type = Make::getResourceType(rid)) {
        using enum EN_RESOURCE_TYPE;
        case Coins:
        case RandomCoins: return icon.setPicture("Riruvudur/ShareRes/res/IconCoin.png");
        case Diamonds:
        case RandomDiamonds: return icon.setPicture("Riruvudur/ShareRes/res/IconDiamond.png");
        case EnergyDrink: return icon.setPicture("Riruvudur/Shop2021/pic/big/icon_Energy_1.png");
        case Chest: return icon.setPicture(Make::getChestModel(rid).getChestFileName());
        case EquipPieces: return setEquip(Make::getEquipModel(rid), icon, frame);
        case GreenPieces:
        case BluePieces:
        case PurplePieces:
        case OrangePieces:
            return icon.setPicture(EquipCommonTools::getEquipQualityIconNode(Make::getPiecesQuality(type)));
        default: return;
    }
}
