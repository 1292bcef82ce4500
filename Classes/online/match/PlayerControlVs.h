#pragma once

#include "online/match/PlayerRuningData.h"

class VsMatch;

// One player of an online match: turns actions into steps, jumps and strokes, and tires. He has no figure; whoever
// shows him looks at what he does.
class PlayerControlVs : public PlayerRuningData {
public:
    PlayerControlVs(StandSide side, const VsPlayerRecord& record, VsMatch& match);

    // One tick.
    void update();
    void startNewRound(bool serves);

    // A player who is busy refuses all that is not more urgent.
    bool setAction(ActControl action);
    // The stroke, jump or pose is over: he goes on walking if the button is still held.
    void actionOverHandle();
    bool isBusy() const { return !current.isMove(); }
    bool isServing() const;

    // ---- Place
    struct Bounds {
        int min, max;
    };
    Bounds getBounds() const;
    int getSpeed() const;  // pixels a tick
    // As far as his bounds let him.
    int walk(int x, int way) const;
    // Where the shuttle hangs before he serves.
    IntPos getServePositon() const { return {position.x + 70 * side, 330}; }

    // ---- Endurance. Gives some back when the amount is below 0.
    void costEndurance(int amount);
    EnduranceState getEnduranceState() const;
    bool isTired() const { return getEnduranceState() == EnduranceState::Exhausted; }

    // ---- Skill: the gauge fills with strokes, and a full one starts a skill that lasts until it is empty again
    bool couldAddSkillProgress() const { return activeSkill == Skill::None && skillProgress < 100; }
    void addSkillProgress(int amount);

    // The area around a player who stands or jumps at this place.
    IntRect getHitRect(HitRectType window, int x) const;

    const StandSide side;
    const VsPlayerRecord record;

private:
    void begin(ActControl action);
    void pose(ActControl action, int ticks);
    void updateNetPostion();
    int drawPlace(bool serves);

    // ---- Strokes, in PlayerStrokesVs.cpp
    void normalHit(ActControl action);
    void setNormalHitLineType(ActType type);
    void caculateHitAct(IntPos shuttle);
    void returnSmash();
    void hitTired(IntPos shuttle);
    void hitFromWindow(ActType type, IntPos shuttle);
    void failHit(HitFault fault);
    int getNormalHitDis(ActType type);
    void normalHitAct();
    void swingAtNothing();

    void jumpSmash(ActControl action);
    void startSmashJump() { jumpFrame = 0; }
    void followJump();
    void setSmashHitLineType();
    void smashAct();

    bool isOnOwnHalf(IntPos point) const;
    void createSkill();

    VsMatch& match;
    const int distanceEvent, lineEvent, chanceEvent;  // of the match's chance
};
