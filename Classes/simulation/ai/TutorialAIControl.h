#pragma once

#include "simulation/ai/AIControl.h"
#include "simulation/control/Lesson.h"

// The opponent of the tutorial: serves to where the current step needs the shuttle, and never returns a shot.
class TutorialAIControl : public AIControl {
public:
    TutorialAIControl(CharacterData* record, Match& match);

    void startNewRound(StandSide server) override;
    void afterHit(PlayerControl& hitter, float landingX) override;
    void afterSocred(StandSide /*winner*/) override {}
    void caculateHitAct(int /*lookAhead*/) override {}
    void setNormalHitLineType(ActType type) override;
    void normalHitActPreHanle(ActType type) override;
    void AIHitLogicStart() override;

private:
    LessonStep step() const;
    void serveFrom(float x);
    bool servesHigh() const;
    void runTo(int distanceFromNet);
    void arriveTooLate();
};
