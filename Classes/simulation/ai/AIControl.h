#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "simulation/ai/AIStrategy.h"
#include "simulation/control/PlayerControl.h"

// The computer opponent, on the right side. It finds a point of the shuttle's flight that it can reach, walks there and
// strikes in time, through the same actions as a human player. Its AIStrategy chooses the shots.
class AIControl : public PlayerControl {
public:
    AIControl(CharacterData* record, Match& match);

    void update() override;
    void startNewRound(StandSide server) override;
    void afterHit(PlayerControl& hitter, float landingX) override;
    void afterSocred(StandSide winner) override;
    bool setAction(ActControl action) override;
    void actionOverHandle() override;
    void setNormalHitLineType(ActType type) override;
    void AIHitLogicStart() override;
    void setMoveTarget(float x) override;
    void autoHitPausedBirdie(Vec2 shuttle) override;

    Match& getMatch() const { return match; }
    const AIStrategy& getStrategy() const { return *strategy; }
    void setStrategy(std::unique_ptr<AIStrategy> newStrategy) { strategy = std::move(newStrategy); }

protected:
    // Calls `callback` on arrival.
    template <class T> void setMoveTargetAndHitWithCallBack(float x, void (T::*callback)()) {
        plan.arriveCallback = static_cast<void (PlayerControl::*)()>(callback);
        setMoveTarget(x);
    }
    void serve() { pushNextAction(ActType::LongHit); }
    void smash() { pushNextAction(ActType::JumpSmash); }
    void AIMoveThanServe();

private:
    void walk();
    void arrive();
    void checkBall();
    void checkAIServed();
    void tryFailedAct();

    // ---- The plan of a return, in AIHitPlan.cpp
    void planHit();
    bool getFixedLine();
    bool selectPointFromALL();
    HitActProperty chooseHit(const std::vector<HitActProperty>& hits) const;
    std::optional<HitActProperty> testHit(int index, float x, const Rect& area) const;
    float getWalkOffset(float x, const Rect& area, int framesLeft) const;
    Rect getHitArea() const;
    Rect getQualityArea(const Rect& usual, float bottom) const;
    Rect getMissArea() const;

    std::unique_ptr<AIStrategy> strategy;
};
