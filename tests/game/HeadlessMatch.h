#pragma once

#include "simulation/control/CharacterData.h"
#include "simulation/control/Match.h"

class GameLayer;

// A match without a screen: keeps the score, starts one rally after the other, and records every hit.
class HeadlessMatch : public Match {
public:
    explicit HeadlessMatch(const MatchSettings& settings = {.matchesPlayed = 7}) : Match(settings) {}

    struct HitRecord {
        StandSide side;
        HitLineType line;
        float distance;
        bool inReach;  // the shuttle was inside the player's hit area, or served
        bool operator==(const HitRecord&) const = default;
    };
    std::vector<HitRecord> hits;
    int rallies = 0;

    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override;

    // Replaces the flight: the shuttle follows these points towards the receiver.
    void playFlight(PlayerControl& receiver, const std::vector<TracePoint>& points);

protected:
    void BeginContact(bool hard) override;
};

// A bot that presses a human's buttons: walks to the shuttle, strikes when it is near, and smashes when it is high.
class ScriptedPlayer {
public:
    // Probabilities of returning a shuttle, and of smashing a returned one that is high enough.
    struct Odds {
        float returns = 1, smashes = 1;
    };
    ScriptedPlayer(PlayerControl& control, Match& match) : ScriptedPlayer(control, match, {1, 1}) {}
    ScriptedPlayer(PlayerControl& control, Match& match, Odds odds) : control(control), match(match), odds(odds) {}
    void step();

private:
    float getStrikingX(Vec2 point) const;
    void walkTo(float x);
    bool trySmash();

    PlayerControl& control;
    Match& match;
    const Odds odds;
    bool wasHitter = false, returns = false, smashes = false;
};

// A tutorial stub that records what the players report.
struct FakeLesson : Lesson {
    LessonStep getStep() const override { return step; }
    void nextStep() override { step = LessonStep(int(step) + 1); }
    std::optional<float> getTargetX() const override { return target; }
    void enableTutorialTimeLimit(bool on, float) override { hasTimeLimit = on; }
    void closeTips() override { areTipsOpen = false; }

    LessonStep step = LessonStep::WalkRight;
    std::optional<float> target = 468;
    bool hasTimeLimit = false, areTipsOpen = true;
};

// A player with these properties.
RefPtr<CharacterData> makeCharacter(int hit = 20, int endurance = 40, float speed = 4.9f);

// Opens a match on the screen. Its opponent, if the mode has one, is of the player's league.
RefPtr<GameLayer> startMatch(GameMode mode);
