#pragma once

#include "core/EquipTypes.h"
#include "gifts/GiftPopUp.h"

// Offers headwear after some matches, for diamonds or for a video.
class SpecialGiftLayer : public GiftPopUp {
public:
    // After the fourth match, the seventh, and every seventh from then on.
    static bool isOfferedAfter(int matches) { return matches == 4 || (matches > 4 && matches % 7 == 0); }

    static RefPtr<SpecialGiftLayer> create(const Equip_abstract* equip) { return make<SpecialGiftLayer>(equip); }
    using GiftPopUp::init;
    bool init(const Equip_abstract* equip);

private:
    void setButtonsEnabled(bool on);
    void payByGem();
    void watchVideo();
    void getEquip(int price);

    EN_EQUIP_TYPE type{};
    int index = 0;
};
