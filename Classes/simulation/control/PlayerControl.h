#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "simulation/control/CharacterData.h"
#include "simulation/control/PlayerState.h"
#include "simulation/control/ServeHint.h"

class Match;

// A player of a match against the computer: turns actions into movement, jumps and strokes, which cost endurance. AI
// opponents and the special modes derive from it.
class PlayerControl : public Ref, public PlayerState {
public:
    // The match owns the player and outlives it.
    PlayerControl(StandSide side, CharacterData* record, Match& match);

    // ---- Every frame and every rally
    void runFrameActs();
    virtual void update();
    virtual void startNewRound(StandSide server);
    // Called on both players after every hit, with the x where the shuttle should land.
    virtual void afterHit(PlayerControl& hitter, float landingX);
    // Called on both players after every point.
    virtual void afterSocred(StandSide /*winner*/) {}

    // ---- Actions
    // Queues an action for the next frame.
    void pushNextAction(ActType type);
    void forceServe() { pushNextAction(ActType::LongHit); }
    // Starts an action. Returns false if the player is too busy for it.
    virtual bool setAction(ActControl action);
    // Ends a stroke, jump or pose. The player goes on walking if a direction is still held.
    virtual void actionOverHandle();
    bool isBusy() const { return !current.isMove(); }
    // Starts a jump smash, in the direction that is held.
    void setSmashAct();

    // ---- Place
    Vec2 getPosition() const { return position; }
    void setPosition(Vec2 at);
    // How far the player may go: the lowest x for LeftSide, the highest for RightSide.
    float getBounds(StandSide end) const;
    // Pixels a frame.
    float getSpeedL() const;
    float getSpeedR() const { return getSpeedL(); }

    // ---- Endurance
    // A negative amount restores endurance. Returns false when there wasn't enough.
    bool costEndurance(float amount, bool withBombs);
    void enduranceEnergyUpdate();
    EnduranceState getEnduranceState() const;
    void refreshStateBar() { stateBar.refreshStateBar(int(maxEndurance)); }
    static constexpr float unlimitedEndurance = 999999;

    // ---- Skill: the gauge fills with hits, and a full one starts a skill that lasts until the gauge is empty again
    bool couldAddSkillProgress() const;
    void addSkillProgress(int delta);
    bool isPlayerSpeedUp() const { return activeSkill == Skill::Agility; }
    bool isPowerHitSmash() const { return activeSkill == Skill::StrongSmash; }
    bool isEnermyCostMoreEndurance() const { return activeSkill == Skill::Endurance; }
    bool isGhostBirdie() const { return activeSkill == Skill::Multi; }
    bool isBirdieSpeedUp() const { return activeSkill == Skill::Technic; }

    // ---- The racket: the one on trial, or else the player's own
    RacketLook getRacketLook() const;

    // ---- Strokes, step by step
    // Chooses trajectory and distance of the stroke, and schedules the contact.
    virtual void setNormalHitLineType(ActType type);
    // Finds the zone in which the racket can meet the shuttle in `lookAhead` frames or, for a human player, soon after.
    virtual void caculateHitAct(int lookAhead);
    // Schedules the contact with the shuttle, or plays the sound of a miss.
    void hitControl(ActType type);
    // At the contact:
    virtual void normalHitActPreHanle(ActType type);
    void normalHitAct(ActType type, float distance);
    // At the top of a jump:
    virtual void checkSmashHit(Vec2 playerPos);
    void smashHitActPreHandle();
    void setSmashHitLineType();
    virtual void smashAct();

    // Stops the countdown of the serve.
    void clearServeCount();

    // ---- For computer players
    // The opponent has struck: time to plan the return. The whole flight is known.
    virtual void AIHitLogicStart() {}
    virtual void setMoveTarget(float /*x*/) {}
    // Makes the player strike a shuttle that is held in the air.
    virtual void autoHitPausedBirdie(Vec2 /*shuttle*/) {}

    // Whether to hold the shuttle in the air until this player strikes it, as the tutorial does.
    virtual bool getShouldPauseBirdie() { return false; }

    // ---- Geometry of strokes
    // The trajectory for a shuttle at this height and a shot of this distance.
    static HitLineType getNormalLineTypeWithHit(Vec2 shuttle, float distance, bool hard);
    // Relative to the feet of a player who faces right.
    const Rect& getHitRect(HitRectType zone) const;
    // Converts such an area to the court, for this player at the x of `at`.
    Rect rectTransform(const Rect& area, Vec2 at) const;
    bool checkSmashRect(Vec2 shuttle, Vec2 playerPos) const;
    // The shuttle's position before the serve.
    Vec2 getServePositon() const;

    // Only the highest smashes count, which are hard to return.
    bool isLastHitSmash() const { return stroke.line == l_hightSmash; }

    const StandSide side;
    const RefPtr<CharacterData> record;
    const RefPtr<PlayerAnimate> avatar;
    PlayerStateBar stateBar;
    bool isComputer = false;

protected:
    // The area in which a smash can be returned, relative to the feet.
    static constexpr Rect smashReturnArea = {{-80, 25}, {200, 60}};

    // Starts an action and cancels the remaining steps of the last one.
    void beginAction(ActControl action);

    // Ends the current action and moves the player to x at once. The figure runs there.
    void placeAt(float x);

    // True while the rally waits for this player's serve.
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
    void moveFigure();
    void stand();
    void walk(int direction);
    void slide();
    void preGetFutruePostion();
    void startSmashJump();
    void followJump();

    float chooseStartDistance(bool serves);
    void serveCountStart();

    void setNormalHitAct(ActControl action);
    void strikeShuttle();
    float getNormalHitDis(ActType type);
    HitRectType findZone(Vec2 shuttle) const;
    void returnSmash();
    void hitExhausted(Vec2 shuttle);
    void hitFromZone(ActType type, Vec2 shuttle);
    void failHit(HitFault fault);
    void setHitAnimation(Vec2 shuttle);
    void animateContact();

    void showTipsOnce();

    void createSkill();
    void useSkill();
    void endSkill();

    bool hasTrialRacket() const;
    void applyOutfit();

    static constexpr float slideStep = 2;

    const int distanceEvent, lineEvent;  // ids in the match's RandomCenter
    RefPtr<ServeHint> serveHint;
};
