#pragma once

#include <deque>
#include <memory>
#include <optional>

#include "core/RandomCenter.h"
#include "online/match/PlayerControlVs.h"
#include "simulation/control/MatchRules.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Box2dEngine.h"

// The court of online matches is the same on every device, in pixels.
constexpr int courtNet = 568, courtGround = 190;

// The mutable state of an online match, except for its players; copied for rollbacks.
struct VsMatchState {
    int tick = 0;
    RallyState rallyState = RallyState::Waiting;
    int rallyStartTick = 0;  // when the players took their places
    StandSide turn = LeftSide, nextServer = LeftSide;
    int setNumber = 1;

    IntPos birdie;
    std::shared_ptr<const Trace> flight;  // immutable, shared by all copies
    int traceIndex = 0;                   // index of the shuttle's current point on it
    std::optional<IntPos> bestPoint;      // marker after a drive: a stroke near it has the best quality

    // The last stroke and the last point, for the scene that shows them.
    struct Stroke {
        int tick = -1;
        StandSide side = LeftSide;
        ActType act = ActType::Nothing;
        PlayerRuningData::Stroke stroke;
        Skill skill = Skill::None;
        bool fillsGauge = false;  // the hitter's skill gauge
        IntPos from;
        bool operator==(const Stroke&) const = default;
    };
    Stroke lastHit;
    struct Point {
        int tick = -1;
        IntPos at;
        StandSide winner = LeftSide;
        bool out = false, hard = false;
        bool endsSet = false, endsMatch = false;
        bool operator==(const Point&) const = default;
    };
    Point lastPoint;

    FrameActCenter<VsMatch> frameActs;
    RandomCenter random;

    bool operator==(const VsMatchState&) const = default;
};

// The simulation of an online match, run on both devices. It is deterministic: it depends only on its own state and the
// players' input. The left player is the one who has opened the room.
class VsMatch : public VsMatchState {
public:
    VsMatch(const MatchLength& length, const VsPlayerRecord& left, const VsPlayerRecord& right);
    VsMatch(const VsMatch&) = delete;
    VsMatch& operator=(const VsMatch&) = delete;

    struct Snapshot {
        VsMatchState match;
        PlayerRuningData left, right;
        bool operator==(const Snapshot&) const = default;
    };
    Snapshot saveAllState() const { return {*this, left, right}; }
    void backToState(const Snapshot& snapshot);
    // A hash of the state, to detect when the devices have diverged.
    uint32_t getCheckSum() const;

    // Simulates one tick. While predicting, as the input isn't known yet, no point is scored and no rally starts.
    void step(bool predicting);

    PlayerControlVs& getPlayer(StandSide side) { return side == LeftSide ? left : right; }
    const PlayerControlVs& getPlayer(StandSide side) const { return side == LeftSide ? left : right; }
    PlayerControlVs& getOppoPlayer(StandSide side) { return side == LeftSide ? right : left; }
    // The player who hits next.
    PlayerControlVs& getCurrentPlayer() { return getPlayer(turn); }
    const PlayerControlVs& getCurrentPlayer() const { return getPlayer(turn); }

    // Strikes the shuttle with the player's current stroke, if it is his turn.
    void hitBirdie(PlayerControlVs& hitter, ActType act);
    // The shuttle's position some ticks ahead, where 1 is the current one.
    IntPos preGetBirdiePos(int ticks) const;
    // The flight of a shot that lands this far beyond the net, computed or from the cache.
    std::shared_ptr<const Trace> getFlight(StandSide side, IntPos from, int distance, HitLineType line, float stepTime);

    bool isNewSet() const { return left.points + right.points == 0; }
    bool isOver() const { return lastPoint.endsMatch; }
    Score getPoints() const { return {left.points, right.points}; }
    Score getSets() const { return {left.sets, right.sets}; }

    const MatchLength length;

private:
    void updateBirdie();
    void addSkillProgress(PlayerControlVs& hitter, ActType act);
    float stepTime(const PlayerControlVs& hitter, ActType act) const;
    std::optional<IntPos> findBestPoint() const;

    // ---- The score, in VsScore.cpp
    void BeginContact(bool hard);
    void scoreCompute(StandSide winner);
    void setOver(StandSide winner);
    void startRoundWithPlayer(StandSide server);
    void roundStartInit();
    void forceServe();
    void restartRoundTake();
    void startSet();

    bool predicting = false;
    PlayerControlVs left, right;

    // Cache of recent flights: after a rollback the same hit needn't be computed again.
    struct CachedFlight {
        Hit hit;
        std::shared_ptr<const Trace> flight;
    };
    std::deque<CachedFlight> flightCache;
    const Box2dEngine engine;
    ImpulseDataUtils impulses;
};
