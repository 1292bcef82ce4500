/*
 * Plays seeded matches between a scripted player and computer opponents of one rank, and gathers
 * statistics about them. playTrial starts one TrialMatch after another until enough rallies are
 * recorded or an error is counted. A match steps the scripted player and the simulation in turn,
 * while its overrides of hitBirdie and BeginContact add shots and points to the one TrialResult
 * that all matches of the trial share. describe turns such results into a text table.
 */
#include "tests/game/Trial.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <numeric>

#include "engine/loop/Director.h"
#include "simulation/control/PlayerControlFactory.h"
#include "tests/game/HeadlessMatch.h"

namespace {

constexpr int opponentsPerRank = 7;
// Counted from the last landing, so the wait for the serve is included.
constexpr int longestRally = 300 * Director::stepsPerSecond;  // frames

RefPtr<CharacterData> makeOpponent(int rank, int id) {
    const RefPtr<CharacterData> opponent = make<CharacterData>();
    opponent->strategy.initWithRank(rank, id);
    opponent->setVSAIProperty();
    return opponent;
}

// Three sets that add to the statistics. The scripted player is as strong as one in the middle of the ladder.
class TrialMatch : public HeadlessMatch {
public:
    // Takes the rank from the result, which must be filled in before the match is built. The
    // result is kept by reference and must outlive the match.
    TrialMatch(int opponentId, TrialResult& result)
        : HeadlessMatch({.leagueLevel = 5, .matchesPlayed = 20}), result(result) {
        const auto make = PlayerControlFactory::getPlayerControl;
        setPlayers(make(PlayerControlType::Human, LeftSide, makeCharacter(25, 38, 5.9f), *this),
                   make(PlayerControlType::Computer, RightSide, makeOpponent(result.rank, opponentId), *this));
        for (PlayerControl* control : {getPlayer(), getOpponent()}) control->setPosition({0, playerGround});
    }

    void play(int wantedRallies) {
        ScriptedPlayer scriptedPlayer(*player, *this, {.returns = 0.92f, .smashes = 0.3f});
        roundStartInit(*player);
        // The strokes are those of the whole trial, so the last match may stop in the middle of a
        // set.
        while (setsPlayed < 3 && int(result.strokes.size()) < wantedRallies) {
            scriptedPlayer.step();
            step();
            checkPlaces();
            if (frameCount - rallyEnd < longestRally) continue;
            ++result.endlessRallies;
            return;
        }
    }

private:
    bool hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) override {
        // Read before the base method runs, because a successful serve can end the waiting state.
        const bool isServe = rallyState == RallyState::Waiting;
        if (!HeadlessMatch::hitBirdie(control, distance, act, line)) return false;
        if (engine.traces.at(birdieId).contactIndex == 0) ++result.endlessFlights;
        if (&control == opponent && !isServe) ++shotCounter(distance, act);
        // Lets the skill progress of both players rise by 10 a hit until no more can be added,
        // then drop by 40, so that it keeps changing during a match.
        control.addSkillProgress(control.couldAddSkillProgress() ? 10 : -40);
        return true;
    }

    // The order of the checks matters: a jump smash counts as a smash whatever its quality, and
    // distance decides only between strokes that are neither smash, drive nor perfect. Returns a
    // reference, which the caller increments.
    int& shotCounter(float distance, ActType act) {
        if (act == ActType::JumpSmash) return result.smashes;
        if (opponent->stroke.quality == BallQuality::Drive) return result.drives;
        if (opponent->stroke.quality == BallQuality::Perfect) return result.perfect;
        return distance < backLine / 2 ? result.drops : result.clears;
    }

    // Scores the rally before the base method can change the state it is judged by. At least one
    // stroke must have been recorded.
    void BeginContact(bool hard) override {
        const StandSide last = hits.back().side;
        // The factor mirrors the court for the right side, so a positive value lies on the other
        // player's side. A shuttle 50 left of the centre gives -50 for the left striker, and 50
        // for the right one.
        const float beyondNet = (birdie.x - courtCentre()) * float(last);
        const bool isOut = beyondNet > backLine, isShort = beyondNet < 0;
        // The striker wins unless he made a mistake. If the left player hits out, both sides of
        // the comparison are true, so the computer gets the point; if the computer hits into the
        // net, they differ and the player gets it.
        const bool playerWins = (last == LeftSide) != (isOut || isShort);
        TrialResult::Points& points = playerWins ? result.player : result.computer;
        ++(isOut ? points.out : isShort ? points.intoNet : points.winners);
        result.strokes.push_back(int(hits.size()));
        hits.clear();
        rallyEnd = frameCount;

        HeadlessMatch::BeginContact(hard);
        const int leaderPoints = std::max(playerPoints, opponentPoints);
        // A set goes to 5 points with a lead of two, but ends at 9 in any case: 5:4 goes on, 6:4
        // and 9:8 end it.
        if (leaderPoints < 5 || (leaderPoints < 9 && std::abs(playerPoints - opponentPoints) < 2)) return;
        playerPoints = opponentPoints = 0;
        ++setsPlayed;
    }

    void checkPlaces() {
        for (const PlayerControl* control : {getPlayer(), getOpponent()}) {
            // Negative for a player who has crossed the net, so the lower limit catches that as
            // well. An error is counted in every frame that it lasts.
            const float fromNet = (courtCentre() - control->getPosition().x) * float(control->side);
            if (fromNet < 90 || fromNet > backLine) ++result.offCourt;
        }
    }

    TrialResult& result;
    int setsPlayed = 0;
    int rallyEnd = 0;
};

}  // namespace

TrialResult playTrial(int rank, int rallies) {
    // Seeded once for the trial and not for each match, so that the eighth match, against id 0
    // again, needn't repeat the first.
    std::srand(1);
    TrialResult result;
    result.rank = rank;
    // Comes to an end because a match either adds rallies or counts an error.
    for (int match = 0; int(result.strokes.size()) < rallies && result.isSound(); ++match) {
        TrialMatch(match % opponentsPerRank, result).play(rallies);
    }
    return result;
}

// Every result needs at least one rally, since the mean and the longest rally are taken from its
// strokes.
std::string describe(const std::vector<TrialResult>& results) {
    std::string text =
        "              strokes   points of the player     points of the computer   shots of the computer, %\n"
        "rank rallies mean most  won %  winner  net  out  winner  net  out   smash drive perfect drop clear\n";
    for (const TrialResult& result : results) {
        const auto& [strokes, player, computer] = std::tie(result.strokes, result.player, result.computer);
        // At least 1, so that a result without shots doesn't divide by zero. The percentages are
        // rounded down and may add up to less than 100.
        const int shots = std::max(1, result.smashes + result.drives + result.perfect + result.drops + result.clears);
        const auto percent = [shots](int count) { return 100 * count / shots; };
        char line[200];
        std::snprintf(line, sizeof line, "%4d %7zu %4.1f %4d  %5.1f  %6d %4d %4d  %6d %4d %4d   %5d %5d %7d %4d %5d\n",
                      result.rank, strokes.size(),
                      std::accumulate(strokes.begin(), strokes.end(), 0) / double(strokes.size()),
                      *std::ranges::max_element(strokes), result.playerShare(), player.winners, player.intoNet,
                      player.out, computer.winners, computer.intoNet, computer.out, percent(result.smashes),
                      percent(result.drives), percent(result.perfect), percent(result.drops), percent(result.clears));
        text += line;
    }
    return text;
}
