#pragma once

#include <optional>
#include <vector>

#include "core/RandomCenter.h"
#include "simulation/Global.h"
#include "simulation/ai/AIStrategyManager.h"
#include "simulation/control/Court.h"
#include "simulation/control/FrameActCenter.h"
#include "simulation/control/GameClientServer.h"
#include "simulation/control/Lesson.h"
#include "simulation/control/MatchRules.h"
#include "simulation/control/PlayerControl.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Box2dEngine.h"

// The settings of a match, taken from the game mode and the player's progress.
struct MatchSettings {
    GameMode mode = GameMode::League;
    MatchLength length;
    std::string court;  // a scene file
    int leagueLevel = 0;
    int matchesPlayed = 0;                       // in leagues, cups and skin events
    Lesson* lesson = nullptr;                    // the tutorial, not owned; null in other matches
    RacketLook trialRacket = RacketLook::Plain;  // replaces the player's own; Plain for none
    int energyDrinks = 10;                       // the player's stock; newcomers start with 10
    float bombEnduranceFactor = 0;               // share of the maximum endurance that a lost point costs

    // Newcomers get slower shuttles, easy opponents and no drives.
    bool isForNewcomer() const { return matchesPlayed < 7; }
};

// The mutable state of a match, except for its players and the flights of its shuttles.
struct MatchState {
    RallyState rallyState = RallyState::Waiting;
    int playerPoints = 0, opponentPoints = 0;  // of this set
    int playerSets = 0, opponentSets = 0;
    int setNumber = 1;
    int frameCount = 0;

    Vec2 birdie;
    int traceIndex = 0;                // index of the shuttle's current trace point
    std::optional<Vec2> bestHitPoint;  // marker after a drive: a stroke near it has the best quality
    bool birdieHeld = false;
    std::optional<StandSide> turn;    // who hits next
    bool computerHitPending = false;  // the AI still has to plan its return
    StandSide nextServer = LeftSide;

    GameClientServer acts;
    FrameActCenter<Match> frameActs;
    RandomCenter random;
};

// The simulation of a match against the computer: rallies, turns and the shuttle, without graphics. The match scene
// derives from it and adds graphics and score.
class Match : public MatchState {
public:
    explicit Match(const MatchSettings& settings);
    virtual ~Match() = default;
    Match(const Match&) = delete;
    Match& operator=(const Match&) = delete;

    // Call it before the first step. `right` may be null.
    void setPlayers(PlayerControl* left, PlayerControl* right);
    PlayerControl* getPlayer() const { return player; }
    PlayerControl* getOpponent() const { return opponent; }
    // The player himself when there is no opponent.
    PlayerControl& opponentOf(const PlayerControl& control) const;
    // Without an opponent, a machine shoots: there is no serve, and strokes cost no endurance.
    bool hasOpponent() const { return opponent; }
    // The player who hits next; null before a machine's first shot and after a hit pig.
    PlayerControl* getHitter() const { return turn ? (*turn == LeftSide ? player : opponent).get() : nullptr; }
    void setHitter(const PlayerControl* control) { turn = control ? std::optional(control->side) : std::nullopt; }

    // Starts a rally: both players take their places, and `server` serves.
    virtual void roundStartInit(PlayerControl& server);
    // Starts the next rally after this many frames.
    void startRoundWithPlayer(const PlayerControl& server, int frames);
    // One frame of the match.
    void step();

    // Strikes the shuttle to land this far beyond the net. Returns false out of turn or after the landing.
    virtual bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line);
    // Returns the impulse of the shot that fits `distance` best, and sets `distance` to that shot's; 0 if there is
    // none.
    Vec2 getImpulseAndSetWorld(StandSide side, float& distance, HitLineType line) const;

    // The precomputed flight of the shuttle, with a point for each frame.
    const std::vector<TracePoint>& getTracePoint() const { return engine.traces.at(birdieId).points; }
    // The index of the current point.
    int getTraceIndex() const { return traceIndex; }
    Vec2 getBirdiePosition() const { return birdie; }
    // The shuttle's position `frames` - 1 frames from now.
    Vec2 preGetBirdiePos(int frames) const;

    MatchSettings settings;
    AIStrategyManager strategies;

    // ---- Notifications from the players to the scene
    virtual void playEffect(const char* /*sound*/) {}
    virtual void warning() {}            // the player acts while exhausted
    virtual void showEnduranceTips() {}  // the first time that the player is tired
    // The player is exhausted and hasn't seen the tip about drinks yet. Returns whether it is shown now.
    virtual bool showPropTips() { return true; }
    // The player's skill has started, and he hasn't seen the hint about skills yet.
    virtual void teachSkill() {}

    // ---- The gold pig
    virtual Vec2 getBombPosition() const { return {}; }
    virtual void hitPig() {}
    virtual void hitBomb() {}

protected:
    // The shuttle has touched the ground or a wall for the first time: the rally is over.
    virtual void BeginContact(bool hard) = 0;
    // Holds the shuttle in the air until it is struck, or releases it.
    virtual void pauseBallEffect(bool held) { birdieHeld = held; }
    void showBestHitPoint(bool shown);

    Box2dEngine engine;
    ImpulseDataUtils impulses;
    const int birdieId;
    RefPtr<PlayerControl> player, opponent;

private:
    void applyActions(PlayerControl& control);
    void startNextRound();
    void moveBirdie();
    bool shouldHoldBirdie();
    float stepTime(const PlayerControl& control, ActType act) const;
};
