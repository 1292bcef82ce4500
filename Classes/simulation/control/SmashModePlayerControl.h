#pragma once

#include "simulation/control/PlayerControl.h"

// The player of the gold pig mode: smashes pigs and bombs with a hammer, and never tires.
class SmashModePlayerControl : public PlayerControl {
public:
    SmashModePlayerControl(StandSide side, CharacterData* record, Match& match);

    bool setAction(ActControl action) override;
    void checkSmashHit(Vec2 playerPos) override;
};
