/*
 * Runs a match frame by frame: step() hands the queued actions to the players, runs scheduled
 * steps, moves the shuttle, then lets a computer player plan and both players move. hitBirdie()
 * has the engine compute a whole flight at once, and moveBirdie() reads one point of it a frame.
 * An accepted hit passes the turn to the other player, and hits out of turn are refused.
 * rallyState goes from Waiting to InPlay at the serve and to Landed at the first contact, until
 * roundStartInit() sets it back.
 */
#include "simulation/control/Match.h"

#include <algorithm>
#include <cstdlib>

Match::Match(const MatchSettings& settings)
    : settings(settings),
      strategies(random),
      engine(courtCentre()),
      impulses(courtCentre()),
      birdieId(engine.createOneBirdie(false)) {
    random.clearEvent(std::rand());
    random.setInitialedIndex(RandomCenter::tableSize);
    strategies.resetNewGame();
    impulses.readJsonFile();
}

void Match::setPlayers(PlayerControl* left, PlayerControl* right) {
    player = left;
    opponent = right;
    setHitter(left);
}

PlayerControl& Match::opponentOf(const PlayerControl& control) const {
    return opponent && &control == player ? *opponent : *player;
}

// ---- Rallies

void Match::roundStartInit(PlayerControl& server) {
    setHitter(&server);
    rallyState = RallyState::Waiting;
    player->startNewRound(server.side);
    if (opponent) opponent->startNewRound(server.side);
}

void Match::startRoundWithPlayer(const PlayerControl& server, int frames) {
    // startNextRound() takes no argument, so the server's side is kept here until it runs. A
    // second call before then replaces it.
    nextServer = server.side;
    frameActs.pushFrameAct(frames, &Match::startNextRound);
}

void Match::startNextRound() { roundStartInit(nextServer == LeftSide ? *player : *opponent); }

// ---- One frame

void Match::step() {
    ++frameCount;
    applyActions(*player);
    if (opponent) applyActions(*opponent);
    player->runFrameActs();
    if (opponent) opponent->runFrameActs();
    frameActs.run(*this);
    moveBirdie();

    PlayerControl* const hitter = getHitter();
    // The plan waits until the computer player has finished his own stroke or jump. It comes after
    // moveBirdie(), so it starts from this frame's shuttle position.
    if (computerHitPending && hitter && !hitter->isBusy()) {
        computerHitPending = false;
        hitter->AIHitLogicStart();
    }
    player->update();
    if (opponent) opponent->update();
}

void Match::applyActions(PlayerControl& control) {
    std::deque<ActType>& queue = acts.acts(control.side);
    // Anything added to this queue while the loop runs is still handled in this frame.
    while (!queue.empty()) {
        const ActType act = queue.front();
        queue.pop_front();
        control.setAction(act);
    }
}

void Match::moveBirdie() {
    PlayerControl* const hitter = getHitter();
    if (rallyState == RallyState::Waiting) {
        if (opponent && hitter) birdie = hitter->getServePositon();
        return;
    }
    if (!birdieHeld && shouldHoldBirdie()) {
        pauseBallEffect(true);
        if (hitter->side == RightSide) hitter->autoHitPausedBirdie(birdie);
    }
    if (birdieHeld) return;

    const auto& points = getTracePoint();
    // A new flight starts with index 0, so the first point read here is 1. Past the end, the index
    // goes on growing and the shuttle stays at the last point.
    if (++traceIndex >= int(points.size())) return;
    const TracePoint point = points[traceIndex];  // a copy: BeginContact() may replace the flight
    birdie = {point.x, point.y};
    // After the landing the shuttle still follows its flight, but further contacts don't count.
    if (!point.contact || rallyState == RallyState::Landed) return;
    rallyState = RallyState::Landed;
    bestHitPoint.reset();
    BeginContact(point.hardContact);
}

bool Match::shouldHoldBirdie() {
    PlayerControl* const hitter = getHitter();
    if (!hitter || rallyState != RallyState::InPlay || birdie.y <= 230 || birdie.y >= 550) return false;
    // Positive on the hitter's own half, whichever side he plays on.
    const float fromNet = (courtCentre() - birdie.x) * float(hitter->side);
    return fromNet > 100 && hitter->getShouldPauseBirdie();
}

bool Match::hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) {
    if (rallyState == RallyState::Landed || getHitter() != &control) return false;
    rallyState = RallyState::InPlay;
    // The quality has to be final before stepTime() and showBestHitPoint() read it.
    if (bestHitPoint && bestHitPoint->distance(birdie) < 45) control.stroke.quality = BallQuality::BestPoint;

    // Changes `distance` to that of the chosen shot, so landingX below fits the real flight. For
    // the two faults it becomes 0, the x of the net.
    const Vec2 impulse = getImpulseAndSetWorld(control.side, distance, line);
    engine.applyHit(birdieId, impulse, birdie, stepTime(control, act));
    traceIndex = 0;
    if (birdieHeld) pauseBallEffect(false);
    showBestHitPoint(control.stroke.quality == BallQuality::Drive);

    const float landingX = courtCentre() + distance * float(control.side);
    // Both calls come before the turn passes, so getHitter() still returns the striker in them.
    player->afterHit(control, landingX);
    if (opponent) opponent->afterHit(control, landingX);

    PlayerControl& next = opponentOf(control);
    setHitter(&next);
    computerHitPending = next.isComputer;
    return true;
}

Vec2 Match::getImpulseAndSetWorld(StandSide side, float& distance, HitLineType line) const {
    const auto towardsNet = [side](Vec2 impulse) { return Vec2{impulse.x * float(side), impulse.y}; };
    if (line == faultSkip || line == faultHitNotPass) {
        distance = 0;
        return line == faultSkip ? Vec2() : towardsNet({2, -10});
    }
    int column;
    const Box2dWorldParam shot = impulses.getBox2dWorldParam(birdie, distance, line, column);
    distance = float(shot.distance);
    return towardsNet(shot.impulse);
}

// See Hit::stepTime.
float Match::stepTime(const PlayerControl& control, ActType act) const {
    // A longer step makes the shuttle faster: 1/46 is the fastest, 1/75 the slowest. The first
    // match wins, so a Perfect power smash gets 1/50, not 1/55.
    if (control.isBirdieSpeedUp()) return 1 / 46.0f;
    switch (control.stroke.quality) {
        case BallQuality::Perfect:
        case BallQuality::BestPoint: return 1 / 50.0f;
        case BallQuality::Drive: return 1 / 75.0f;
        case BallQuality::Plain: break;
    }
    if (act == ActType::JumpSmash && control.isPowerHitSmash()) return 1 / 55.0f;
    return settings.isForNewcomer() ? 1 / 70.0f : 1 / 63.0f;
}

void Match::showBestHitPoint(bool shown) {
    bestHitPoint.reset();
    const Trace& trace = engine.traces.at(birdieId);
    if (!shown || trace.contactIndex == 0 || trace.fallIndex == 0) return;
    // Ten points after fallIndex, or the last point of a short flight: with fallIndex 40 and 45
    // points, it is point 44.
    const TracePoint& point = trace.points[std::min(trace.fallIndex + 10, int(trace.points.size()) - 1)];
    bestHitPoint = {point.x, point.y};
}

Vec2 Match::preGetBirdiePos(int frames) const {
    const auto& points = getTracePoint();
    if (points.empty()) return birdie;
    // One frame means the current point, and a held shuttle stays there. The clamp covers an index
    // beyond the end of the flight.
    const int index = traceIndex + (birdieHeld ? 0 : frames - 1);
    const TracePoint& point = points[std::clamp(index, 0, int(points.size()) - 1)];
    return {point.x, point.y};
}
