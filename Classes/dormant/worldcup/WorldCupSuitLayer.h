#pragma once

#include "NetSystem/NetModels/S2CRoles.h"
#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// Base of the screens to choose a suit for the world cup mode. A suit can be worn, bought, or borrowed for one match
// with a video.
class WorldCupSuitLayer : public BaseLayer {
public:
    // Makes the player wear the borrowed suit, if any, for this match only.
    static void applyBorrowedSuit(S2CRoles& player);

protected:
    static const Equip_abstract* getSuit(int country);
    // Binds the buttons below `card` to the country's suit.
    void offerSuit(Node* card, int country);
    // Updates the buttons of all suits.
    virtual void refresh() = 0;

private:
    void buy(const Equip_abstract* suit);
    void watchVideo(const Equip_abstract* suit);
    void wear(const Equip_abstract* suit);
    // Starts the match; without the suit, only enables the buttons again.
    void startGame(bool hasSuit);
    void setBusy(bool on);

    bool isBusy = false;
};
