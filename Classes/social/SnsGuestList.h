#pragma once

#include <functional>
#include <vector>

#include "NetSystem/NetModels/Friends.h"
#include "engine/ui/ListView.h"

// A list of other players, available ones first. Rows are reused for new data, so that the list keeps its scroll
// position.
class SnsGuestList {
public:
    using Guest = NetModelSpace::NetGuestInfo;
    struct Look {
        const char* sceneFile;  // of a row, with its origin in the middle
        Size rowSize;
        float nameWidth, faceSize;
    };

    // `bind` sets up the buttons of each new row. These have to call getGuest() when tapped, as rows are reused.
    void attachTo(ui::ListView* newList, const Look& newLook, std::function<void(ui::Widget& row)> newBind);
    void show(std::vector<Guest> newGuests);
    Guest getGuest(const ui::Widget& row) const;

    // Shows name, trophies, picture and presence, as far as the node has widgets for them.
    static void showGuest(Node& node, const Guest& guest, float nameWidth, float faceSize);

private:
    WeakPtr<ui::ListView> list;
    Look look{};
    std::function<void(ui::Widget&)> bind;
    std::vector<Guest> guests;
};
