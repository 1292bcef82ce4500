#pragma once

#include "simulation/control/PlayerControl.h"

class Lesson;

// The player in his very first match, who does one thing at a time and gets the shuttle held out to him.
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
