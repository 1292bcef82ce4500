// The scoring of VsMatch: rallies, sets and the end of the match.

#include "online/match/VsMatch.h"

namespace {

// Ticks from the end of a rally to the next serve, and from the end of a set to the next one's beginning.
constexpr int serveDelay = 150, newSetDelay = 90;
constexpr int serveTimeout = 15 * 60;  // ticks until the serve is forced

}  // namespace

void VsMatch::BeginContact(bool hard) {
    rallyState = RallyState::Landed;
    bestPoint.reset();
    if (predicting) return;
    const Landing landing = judgeLanding(float(birdie.x), 2 * courtNet);
    lastPoint = {.tick = tick,
                 .at = birdie,
                 .winner = landing.leftWins ? LeftSide : RightSide,
                 .out = landing.out,
                 .hard = hard};
    scoreCompute(lastPoint.winner);
}

void VsMatch::scoreCompute(StandSide winner) {
    const int points = ++getPlayer(winner).points;
    if (isSetWon(points, getOppoPlayer(winner).points, length.points)) return setOver(winner);
    startRoundWithPlayer(winner);
}

void VsMatch::startRoundWithPlayer(StandSide server) {
    nextServer = server;
    frameActs.pushFrameAct(serveDelay, &VsMatch::roundStartInit);
}

void VsMatch::roundStartInit() {
    if (predicting) return;
    rallyState = RallyState::Waiting;
    rallyStartTick = tick;
    turn = nextServer;
    left.startNewRound(turn == LeftSide);
    right.startNewRound(turn == RightSide);
    frameActs.pushFrameAct(serveTimeout, &VsMatch::forceServe);
}

// A fallback: normally each client serves for its player when his time is up.
void VsMatch::forceServe() {
    if (rallyState != RallyState::Waiting || tick < rallyStartTick + serveTimeout) return;
    const bool serves = getCurrentPlayer().setAction(ActType::LongHit);
    if (!serves) frameActs.pushFrameAct(1, &VsMatch::forceServe);
}

void VsMatch::setOver(StandSide winner) {
    PlayerControlVs &winningPlayer = getPlayer(winner), &losingPlayer = getOppoPlayer(winner);
    ++winningPlayer.sets;
    lastPoint.endsSet = true;
    lastPoint.endsMatch = isMatchOver(left.sets, right.sets, length.sets);
    if (isOver()) {
        winningPlayer.setAction(ActType::ShowWin);
        losingPlayer.setAction(ActType::ShowLose);
        return;
    }
    ++setNumber;
    winningPlayer.setAction(ActType::ShowOff);
    frameActs.pushFrameAct(newSetDelay, &VsMatch::restartRoundTake);
    frameActs.pushFrameAct(serveDelay, &VsMatch::startSet);
}

void VsMatch::restartRoundTake() { left.points = right.points = 0; }

// The players take turns with the first serve of a set.
void VsMatch::startSet() { startRoundWithPlayer(setNumber % 2 ? LeftSide : RightSide); }
