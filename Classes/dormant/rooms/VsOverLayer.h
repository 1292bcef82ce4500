#pragma once

#include "match/hud/VersusLayer.h"

// The end of a room's match: both players with their score, and the bet changes hands. Such matches end with the result
// screen of all others instead.
class VsOverLayer : public VersusLayer {
public:
    // The score of the room's creator comes first.
    static RefPtr<VsOverLayer> create(int hostScore, int guestScore) {
        return make<VsOverLayer>(hostScore, guestScore);
    }
    using VersusLayer::init;
    bool init(int hostScore, int guestScore);

private:
    void settle(bool won);
};
