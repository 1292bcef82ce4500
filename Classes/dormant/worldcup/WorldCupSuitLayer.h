#pragma once

#include "NetSystem/NetModels/S2CRoles.h"
#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// A choice among the suits of the world cup, each of which can also be bought, or played in once for a video.
class WorldCupSuitLayer : public BaseLayer {
public:
    // In the suit of the video, for the match that begins.
    static void dressForMatch(S2CRoles& player);

protected:
    static const Equip_abstract* getSuit(int country);
    // The buttons below this node are for the country's suit.
    void offerSuit(Node* place, int country);
    // Offers all suits in sight anew.
    virtual void refresh() = 0;

private:
    void buy(const Equip_abstract* suit);
    void watch(const Equip_abstract* suit);
    void use(const Equip_abstract* suit);
    // To the match, unless he has not got the suit.
    void startGame(bool isDressed);
    void setBusy(bool on);

    bool isBusy = false;
};
