#pragma once

#include "gifts/GiftPopUp.h"
#include "gifts/MaxGift2023PkNode.h"

// The pop-up of the skin event that the server has announced.
class GiftSkin2022Layer : public GiftPopUp {
public:
    static RefPtr<GiftSkin2022Layer> create() { return make<GiftSkin2022Layer>(); }
    bool init() override;

private:
    void timeSchedule();

    MaxGift2023PkNode suit;
};
