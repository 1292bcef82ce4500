#pragma once

#include <functional>
#include <vector>

#include "NetSystem/NetModels/Friends.h"
#include "engine/ui/ListView.h"

// Other players in a list, those first who can be met now. Rows are made once; changes only fill them anew, so that the
// list stays where it is under the finger.
class SnsGuestList {
public:
    using Guest = NetModelSpace::NetGuestInfo;
    struct Look {
        const char* sceneFile;  // of a row, drawn about its middle
        Size rowSize;
        float nameWidth, faceSize;
    };

    // `bind` gets each new row, for its buttons. They ask for the guest when they are pressed: he may be another one.
    void attachTo(ui::ListView* newList, const Look& newLook, std::function<void(ui::Widget& row)> newBind);
    void show(std::vector<Guest> newGuests);
    Guest getGuest(const ui::Widget& row) const;

    // Name, trophies, face and presence, as far as a row or a card has widgets for them.
    static void showGuest(Node& node, const Guest& guest, float nameWidth, float faceSize);

private:
    WeakPtr<ui::ListView> list;
    Look look{};
    std::function<void(ui::Widget&)> bind;
    std::vector<Guest> guests;
};
