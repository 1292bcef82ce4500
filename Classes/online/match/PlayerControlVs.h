#pragma once

#include "online/match/PlayerRuningData.h"

class VsMatch;

// The simulation of a player in an online match: turns actions into movement, jumps and strokes, which cost endurance.
// It has no graphics; VsFigure shows its state.
class PlayerControlVs : public PlayerRuningData {
public:
    PlayerControlVs(StandSide side, const VsPlayerRecord& record, VsMatch& match);

    // One tick.
    void update();
    void startNewRound(bool serves);

    // Starts an action. Returns false if the player is too busy for it.
    bool setAction(ActControl action);
    // Ends a stroke, jump or pose. The player goes on walking if a direction is still held.
    void actionOverHandle();
    bool isBusy() const { return !current.isMove(); }
    bool isServing() const;

    // ---- Place
    struct Bounds {
        int min, max;
    };
    Bounds getBounds() const;
    int getSpeed() const;  // pixels a tick
    // Returns x + offset, limited to the bounds.
    int walk(int x, int offset) const;
    // The shuttle's position before the serve.
    IntPos getServePositon() const { return {position.x + 70 * side, 330}; }

    // ---- Endurance. A negative amount restores it.
    void costEndurance(int amount);
    EnduranceState getEnduranceState() const;
    bool isExhausted() const { return getEnduranceState() == EnduranceState::Exhausted; }

    // ---- Skill: the gauge fills with strokes, and a full one starts a skill that lasts until it is empty again
    bool couldAddSkillProgress() const { return activeSkill == Skill::None && skillProgress < 100; }
    void addSkillProgress(int amount);

    // The zone on the court in which a player at this x can strike the shuttle.
    IntRect getHitRect(HitRectType zone, int x) const;

    const StandSide side;
    const VsPlayerRecord record;

private:
    void beginAction(ActControl action);
    void pose(ActControl action, int ticks);
    void updateNetPostion();
    int chooseStartDistance(bool serves);

    // ---- Strokes, in PlayerStrokesVs.cpp
    void normalHit(ActControl action);
    void setNormalHitLineType(ActType type);
    void caculateHitAct(IntPos shuttle);
    void returnSmash();
    void hitExhausted(IntPos shuttle);
    void hitFromZone(ActType type, IntPos shuttle);
    void failHit(HitFault fault);
    int getNormalHitDis(ActType type);
    void normalHitAct();
    void missShuttle();

    void jumpSmash(ActControl action);
    void startSmashJump() { jumpFrame = 0; }
    void followJump();
    void setSmashHitLineType();
    void smashAct();

    bool isOnOwnHalf(IntPos point) const;
    void createSkill();

    VsMatch& match;
    const int distanceEvent, lineEvent, chanceEvent;  // ids in the match's RandomCenter
};
