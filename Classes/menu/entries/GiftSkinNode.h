#pragma once

#include "ui/base/CsbNode.h"

// The skin event in the menu's row of offers, with its suit and the time left. Hidden while there is no event.
class GiftSkinNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

private:
    void timeSchedule();
};
