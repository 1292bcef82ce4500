#pragma once

#include "ui/base/BaseLayer.h"

// Offers tickets of the cup for diamonds, or for a video, which has a cooldown.
class Cup2022TicketTipLayer : public BaseLayer {
public:
    static RefPtr<Cup2022TicketTipLayer> create() { return make<Cup2022TicketTipLayer>(); }
    bool init() override;

private:
    void buyBtnCallBack();
    void adBtnCallBack();
    void updateVideoButton();
};
