#pragma once

#include "ui/base/CsbNode.h"

// How many tickets the player has, and how long it takes until the free ones are complete. A tap offers more.
class CupTicketsNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

private:
    void refreshTicket();
};
