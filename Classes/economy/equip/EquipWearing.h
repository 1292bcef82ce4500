#pragma once

#include "core/EquipTypes.h"
#include "ui/base/CsbNode.h"
#include "ui/base/WithTipsDot.h"

// One of the five tabs of the equipment screen. It shows the item of its type that the player wears.
class EquipWearing : public CsbNode_abstract, private WithTipsDot {
public:
    void initAfterLoadFromCsb(EN_EQUIP_TYPE kind, std::function<void()> onClick);
    void setIsSelected(bool on);
    EN_EQUIP_TYPE getEquipType() const { return type; }

private:
    void refreshUI();

    EN_EQUIP_TYPE type = EQUIP_NONE;
    bool isSelected = false;
};
