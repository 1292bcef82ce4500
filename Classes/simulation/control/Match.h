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

// What of the game around it a match depends on.
struct MatchSettings {
    GameMode mode = GameMode::League;
    MatchLength length;
    std::string court;  // a scene file
    int leagueLevel = 0;
    int matchesPlayed = 0;                       // in the leagues
    Lesson* lesson = nullptr;                    // outlives the match; null when the player knows how to play
    RacketLook trialRacket = RacketLook::Plain;  // which the player has for this match only
    int energyDrinks = 10;                       // that the player has; a newcomer starts with these
    float bombEnduranceFactor = 0;               // what a bomb takes of its victim's endurance

    // Newcomers get slower shuttles and beginners to play against, and know no drives yet.
    bool isForNewcomer() const { return matchesPlayed < 7; }
};

// All that changes in a match from step to step, apart from its players and the flights of its shuttles.
struct MatchState {
    RallyState rallyState = RallyState::Waiting;
    int playerPoints = 0, opponentPoints = 0;  // of this set
    int playerSets = 0, opponentSets = 0;
    int setNumber = 1;
    int frameCount = 0;

    Vec2 birdie;
    int mainCursor = 0;                // how far the shuttle has come on its flight
    std::optional<Vec2> bestHitPoint;  // a drive leaves such a mark, where the next hit is best
    bool birdieHeld = false;
    std::optional<StandSide> turn;    // whose it is to hit
    bool computerHitPending = false;  // the computer has yet to think about the shuttle that comes
    StandSide nextServer = LeftSide;

    GameClientServer acts;
    FrameActCenter<Match> frameActs;
    RandomCenter random;
};

// The rules of a match between two players: whose turn it is, where the shuttle is and where it will be. Runs by
// itself, without a picture; the match scene derives from it and adds the show and the score.
class Match : public MatchState {
public:
    explicit Match(const MatchSettings& settings);
    virtual ~Match() = default;
    Match(const Match&) = delete;
    Match& operator=(const Match&) = delete;

    // Before the first step. The right one may be missing.
    void setPlayers(PlayerControl* left, PlayerControl* right);
    PlayerControl* getPlayer() const { return player; }
    PlayerControl* getOpponent() const { return opponent; }
    // A player without an opponent plays against himself.
    PlayerControl& opponentOf(const PlayerControl& control) const;
    // Where nobody stands, a machine shoots: there is no serve, and the player never tires.
    bool hasOpponent() const { return opponent; }
    // Whose turn it is to hit. Nobody's right after a pig was hit.
    PlayerControl* getHitter() const { return turn ? (*turn == LeftSide ? player : opponent).get() : nullptr; }
    void setHitter(const PlayerControl* control) { turn = control ? std::optional(control->side) : std::nullopt; }

    // A rally starts: both take their places, and one of them serves.
    virtual void roundStartInit(PlayerControl& server);
    // The same after some frames.
    void startRoundWithPlayer(const PlayerControl& server, int frames);
    // One frame of the match.
    void step();

    // A player strikes the shuttle, to land this far beyond the net. False, and no more, when it isn't his turn.
    virtual bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line);
    // The impulse for it, and the distance that comes nearest to the wish.
    Vec2 getImpulseAndSetWorld(StandSide side, float& distance, HitLineType line) const;

    // The flight of the shuttle and how far it has come; a point for each frame.
    const std::vector<TracePoint>& getTracePoint() const { return engine.traces.at(mainTrace).points; }
    int getTraceIndex() const { return mainCursor; }
    Vec2 getBirdiePosition() const { return birdie; }
    // Where the shuttle will be some frames from now.
    Vec2 preGetBirdiePos(int frames) const;

    MatchSettings settings;
    AIStrategyManager strategies;

    // ---- What the players tell the scene
    virtual void playEffect(const char* /*sound*/) {}
    virtual void warning() {}            // somebody exhausted wants to go on
    virtual void showEnduranceTips() {}  // the first time that the player is tired
    // The first time that he is exhausted. False when he has nothing against that.
    virtual bool showPropTips() { return true; }
    virtual void teachSkill() {}  // the first time that he has a skill

    // ---- The gold pig
    virtual Vec2 getBombPosition() const { return {}; }
    virtual void hitPig() {}
    virtual void hitBomb() {}

protected:
    // The shuttle has touched the ground or a wall for the first time: the rally is over.
    virtual void BeginContact(bool hard) = 0;
    // The shuttle hangs in the air until it is struck.
    virtual void pauseBallEffect(bool held) { birdieHeld = held; }
    void showBestHitPoint(bool wanted);

    Box2dEngine engine;
    ImpulseDataUtils impulses;
    const int mainTrace;
    RefPtr<PlayerControl> player, opponent;

private:
    void applyActions(PlayerControl& control);
    void startNextRound();
    void moveBirdie();
    bool shouldHoldBirdie();
    float stepTime(const PlayerControl& control, ActType act) const;
};
