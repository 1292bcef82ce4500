#pragma once

#include "match/hud/VersusLayer.h"

// Two who know each other meet, and off they go.
class GameModeAni : public VersusLayer {
public:
    static RefPtr<GameModeAni> create() { return make<GameModeAni>(); }
    bool init() override;
};
