#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "simulation/control/CharacterData.h"
#include "simulation/control/PlayerState.h"
#include "simulation/control/ServeHint.h"

class Match;

// One player of a match against the computer: turns actions into steps, jumps and strokes, and tires. Computer
// opponents and the special modes derive from it. What changes while he plays is all in his PlayerState.
class PlayerControl : public Ref, public PlayerState {
public:
    // The match owns the player and outlives it.
    PlayerControl(StandSide side, CharacterData* record, Match& match);

    // ---- Every frame and every rally
    void runFrameActs();
    virtual void update();
    virtual void startNewRound(StandSide server);
    // Both players hear of every hit, and where it should land, and of every point.
    virtual void afterHit(PlayerControl& hitter, float landingX);
    virtual void afterSocred(StandSide /*winner*/) {}

    // ---- Actions. They wait for the next frame; a player who is busy refuses all that is not more urgent.
    void pushNextAction(ActType type);
    void forceServe() { pushNextAction(ActType::LongHit); }
    virtual bool setAction(ActControl action);
    // The stroke, jump or pose is over: the player goes on walking if the button is still held.
    virtual void actionOverHandle();
    bool isBusy() const { return !current.isMove(); }
    // Crouches, and jumps in the direction in which he runs.
    void setSmashAct();

    // ---- Place
    Vec2 getPosition() const { return position; }
    void setPosition(Vec2 at);
    // How far the player may go: the lowest x for the left side, the highest for the right one.
    float getBounds(StandSide end) const;
    // Pixels a frame.
    float getSpeedL() const;
    float getSpeedR() const { return getSpeedL(); }

    // ---- Endurance
    // Gives some back when the amount is below 0. False when there was not enough.
    bool costEndurance(float amount, bool withBombs);
    void enduranceEnergyUpdate();
    EnduranceState getEnduranceState() const;
    void refreshStateBar() { stateBar.refreshStateBar(int(maxEndurance)); }
    static constexpr float endless = 999999;

    // ---- Skill: the gauge fills with hits, and a full one starts a skill that lasts until the gauge is empty again
    bool couldAddSkillProgress() const;
    void addSkillProgress(int delta);
    bool isPlayerSpeedUp() const { return activeSkill == Skill::Agility; }
    bool isPowerHitSmash() const { return activeSkill == Skill::StrongSmash; }
    bool isEnermyCostMoreEndurance() const { return activeSkill == Skill::Endurance; }
    bool isGhostBirdie() const { return activeSkill == Skill::Multi; }
    bool isBirdieSpeedUp() const { return activeSkill == Skill::Technic; }

    // ---- The racket. One on trial stands for the player's own.
    RacketLook getRacketLook() const;

    // ---- Strokes, step by step
    // A stroke starts with its line and distance, which need to know in which zone and when the shuttle will be met.
    virtual void setNormalHitLineType(ActType type);
    virtual void caculateHitAct(int lookAhead);
    // The racket meets the shuttle some frames later, or the air.
    void hitControl(ActType type);
    virtual void normalHitActPreHanle(ActType type);
    void normalHitAct(ActType type, float distance);
    // At the top of a jump:
    virtual void checkSmashHit(Vec2 playerPos);
    void smashHitActPreHandle();
    void setSmashHitLineType();
    virtual void smashAct();

    // Nobody has to serve any more.
    void clearServeCount();

    // ---- For players who think
    // The shuttle comes; its whole flight is known.
    virtual void AIHitLogicStart() {}
    virtual void setMoveTarget(float /*x*/) {}
    // Whether the shuttle is to hang in the air until it is struck, and what to do then.
    virtual bool getShouldPauseBirdie() { return false; }
    virtual void autoHitPausedBirdie(Vec2 /*shuttle*/) {}

    // ---- Geometry of strokes
    // The line that suits a shuttle at this height and a shot of this length; a hard one flies flatter.
    static HitLineType getNormalLineTypeWithHit(Vec2 shuttle, float distance, bool hard);
    // Around the feet of a player who faces right.
    const Rect& getHitRect(HitRectType zone) const;
    // The same on the court, for this player at this place.
    Rect rectTransform(const Rect& area, Vec2 at) const;
    bool checkSmashRect(Vec2 shuttle, Vec2 playerPos) const;
    // Where the shuttle waits for the serve.
    Vec2 getServePositon() const;

    // A steep one from high up, which is hard to return.
    bool isLastHitSmash() const { return stroke.line == l_hightSmash; }

    const StandSide side;
    const RefPtr<CharacterData> record;
    const RefPtr<PlayerAnimate> avatar;
    PlayerStateBar stateBar;
    bool isComputer = false;

protected:
    // Where a smash can be returned, around the feet.
    static constexpr Rect smashReturnArea = {{-80, 25}, {200, 60}};

    // Another action starts, and what the last one had still to do is over.
    void begin(ActControl action);

    // Stands there from now on. Who was somewhere else, or in the air, is seen to run.
    void takePlace(float x);

    // The rally waits for this player.
    bool isServing() const;
    bool hasServeStance() const;
    bool isExhausted() const { return getEnduranceState() == EnduranceState::Exhausted; }
    bool isOnOwnHalf(Vec2 point) const;
    bool isSmashComing() const;

    Match& match;

private:
    void act(ActControl action);
    void pose(ActControl action, GameAnimationType type, int frames);

    void updateNetPostion();
    void followPosition();
    void stand();
    void walk(int direction);
    void slide();
    void preGetFutruePostion();
    void startSmashJump();
    void followJump();

    float drawPlace(bool serves);
    void serveCountStart();

    void setNormalHitAct(ActControl action);
    void meetShuttle();
    float getNormalHitDis(ActType type);
    HitRectType findZone(Vec2 shuttle) const;
    void returnSmash();
    void hitExhausted(Vec2 shuttle);
    void hitFromZone(ActType type, Vec2 shuttle);
    void failHit(HitFault fault);
    void setHitAnimation(Vec2 shuttle);
    void showRacketMeeting();

    void showTipsOnce();

    void createSkill();
    void useSkill();
    void endSkill();

    bool triesRacket() const;
    void dress();

    static constexpr float slideStep = 2;

    const int distanceCursor, lineCursor;  // of the match's chance
    RefPtr<ServeHint> serveHint;
};
