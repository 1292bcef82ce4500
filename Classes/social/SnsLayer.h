#pragma once

#include "social/SnsGuestList.h"
#include "ui/base/BaseLayer.h"

// The friends page of the main menu: the list of friends, with buttons for challenges and friend requests.
class SnsLayer : public BaseLayer {
public:
    static RefPtr<SnsLayer> create() { return make<SnsLayer>(); }
    bool init() override;

private:
    void bindUI();
    void bindRow(ui::Widget& row);
    void ResetListItem();
    void showFriendsHint();
    void showRedDot();
    void challenge(const SnsGuestList::Guest& guest);

    SnsGuestList friends;
};
