#pragma once

#include "social/SnsGuestList.h"
#include "ui/base/BaseLayer.h"

// The player's friends, a page of the main menu: who is there, and who can be challenged. From here he finds new ones
// and answers those who have found him.
class SnsLayer : public BaseLayer {
public:
    static RefPtr<SnsLayer> create() { return make<SnsLayer>(); }
    bool init() override;

private:
    void bindUI();
    void bindRow(ui::Widget& row);
    void ResetListItem();
    void invite();
    void showRedDot();
    void challenge(const SnsGuestList::Guest& guest);

    SnsGuestList friends;
};
