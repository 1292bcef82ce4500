#pragma once

#include "ui/base/CsbNode.h"

// The skin event in the menu's row of offers, with what can be won and the time that is left. Hidden while there is
// no event.
class GiftSkinNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

private:
    void timeSchedule();
};
