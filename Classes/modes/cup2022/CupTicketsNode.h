#pragma once

#include "ui/base/CsbNode.h"

// The counter of cup tickets, with the time until all free ones are restored. A tap offers more.
class CupTicketsNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

private:
    void refreshTicket();
};
