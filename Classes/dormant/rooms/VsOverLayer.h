#pragma once

#include "match/hud/VersusLayer.h"

// The result screen of a match in a room: shows both players and their score, and transfers the bet. Not used: these
// matches end with the same result screen as all others.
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
