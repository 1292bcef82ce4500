#pragma once

#include "gifts/GiftPopUp.h"
#include "gifts/MaxGift2023PkNode.h"

// The skin event that the server announces.
class GiftSkin2022Layer : public GiftPopUp {
public:
    static RefPtr<GiftSkin2022Layer> create() { return make<GiftSkin2022Layer>(); }
    bool init() override;

private:
    void timeSchedule();

    MaxGift2023PkNode suit;
};
