#pragma once

#include "simulation/control/PlayerControl.h"

class Lesson;

// The human player of the tutorial. From the first stroke on, the shuttle waits for him within reach.
class TutorialPlayerControl : public PlayerControl {
public:
    TutorialPlayerControl(StandSide side, CharacterData* record, Match& match);

    void update() override;
    bool setAction(ActControl action) override;
    void startNewRound(StandSide server) override;
    bool getShouldPauseBirdie() override;
    void normalHitActPreHanle(ActType type) override;
    void smashAct() override;

private:
    Lesson& lesson;
};
