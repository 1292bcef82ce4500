#pragma once

#include "NetSystem/NetModels/S2CRoles.h"
#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// Base of the screens to choose a world cup suit. A suit can be worn, bought, or borrowed for one match with a video.
class WorldCupSuitLayer : public BaseLayer {
public:
    // Puts on the borrowed suit, if any, for this match only.
    static void dressForMatch(S2CRoles& player);

protected:
    static const Equip_abstract* getSuit(int country);
    // Binds the buttons below `place` to the country's suit.
    void offerSuit(Node* place, int country);
    // Updates the buttons of all suits.
    virtual void refresh() = 0;

private:
    void buy(const Equip_abstract* suit);
    void watch(const Equip_abstract* suit);
    void use(const Equip_abstract* suit);
    // Starts the match; without the suit, only enables the buttons again.
    void startGame(bool isDressed);
    void setBusy(bool on);

    bool isBusy = false;
};
