#pragma once

#include "simulation/control/CharacterData.h"
#include "simulation/control/Match.h"

class GameLayer;

// A match without a screen: it keeps the score, starts one rally after the other, and remembers every hit.
class BareMatch : public Match {
public:
    explicit BareMatch(const MatchSettings& settings = {.matchesPlayed = 7}) : Match(settings) {}

    struct HitRecord {
        StandSide side;
        HitLineType line;
        float distance;
        bool inReach;  // the shuttle was where the player can strike it
        bool operator==(const HitRecord&) const = default;
    };
    std::vector<HitRecord> hits;
    int rallies = 0;

    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override;

    // The shuttle comes flying past these points.
    void playFlight(PlayerControl& receiver, const std::vector<TracePoint>& points);

protected:
    void BeginContact(bool hard) override;
};

// Plays with the buttons of a human: walks under the shuttle, strikes when it is near, and smashes what is high.
class ScriptedPlayer {
public:
    // How often he returns a shuttle at all, and smashes one that he could smash.
    struct Odds {
        float returns = 1, smashes = 1;
    };
    ScriptedPlayer(PlayerControl& control, Match& match) : ScriptedPlayer(control, match, {1, 1}) {}
    ScriptedPlayer(PlayerControl& control, Match& match, Odds odds) : control(control), match(match), odds(odds) {}
    void step();

private:
    float placeFor(Vec2 point) const;
    void walkTo(float x);
    bool trySmash();

    PlayerControl& control;
    Match& match;
    const Odds odds;
    bool wasToHit = false, returns = false, smashes = false;
};

// A teacher who only remembers what the players told him.
struct FakeLesson : Lesson {
    LessonStep getStep() const override { return step; }
    void nextStep() override { step = LessonStep(int(step) + 1); }
    std::optional<float> getTargetX() const override { return target; }
    void enableTutorialTimeLimit(bool on, float) override { reminds = on; }
    void closeTips() override { tips = false; }

    LessonStep step = LessonStep::WalkRight;
    std::optional<float> target = 468;
    bool reminds = false, tips = true;
};

// Somebody with these properties.
RefPtr<CharacterData> makeCharacter(int hit = 20, int endurance = 40, float speed = 4.9f);

// A whole match, against somebody of the player's league, runs as the game's scene: without the way there.
RefPtr<GameLayer> startMatch(GameMode mode);
