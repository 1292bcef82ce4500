#pragma once

#include "match/hud/VersusLayer.h"

// The versus screen for an opponent who is already known. The match starts by itself.
class GameModeAni : public VersusLayer {
public:
    static RefPtr<GameModeAni> create() { return make<GameModeAni>(); }
    bool init() override;
};
