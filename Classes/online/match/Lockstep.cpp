#include "online/match/Lockstep.h"

#include <algorithm>

#include "kit/Log.h"

namespace {

constexpr int maxPredicted = 18;  // ticks predicted beyond the last frame
constexpr int maxRoundTrip = 60;  // ticks; a longer round trip means that the match lagged behind

// Ticks simulated per step when the match is at least this many ticks behind.
struct CatchUpSpeed {
    int backlog, ticksPerStep;
};
constexpr CatchUpSpeed catchUpSpeeds[] = {{180, 36}, {60, 18}, {8, 4}};

// The actions that a client may send. All others only result from the simulation.
bool isPlayerInput(ActType act) {
    const ActControl action = act;
    return (action.isMove() && act >= ActType::MoveLeft) || (action.isHit() && act != ActType::Nothing) ||
           (act >= ActType::Drink && act <= ActType::LastExpression);
}

}  // namespace

void Lockstep::update() {
    const int target = match.tick + checkSimulateTimes();
    while (match.tick < target) {
        const int boundary = nextFrameId * ticksPerFrame;
        if (match.tick >= boundary && !frames.empty()) {
            if (match.tick > boundary) match.backToState(confirmed);
            checkSums.endCollectCheck(match.getCheckSum());
            readCmd(frames.front());
            frames.pop_front();
            ++nextFrameId;
        } else if (match.tick == boundary) {
            confirmed = match.saveAllState();
        }
        match.step(match.tick >= nextFrameId * ticksPerFrame);
    }
}

// ---- Local input

int Lockstep::press(ActType act) {
    const ActControl action = act;
    if (action.isMove() || action.isHit()) pendingInput.push_back({match.tick, action.isMove() ? int(act) * own : 0});
    return match.tick * stampUnit + std::min(match.traceIndex, stampUnit - 1);
}

// The tick in which input takes effect. The server sends frames at regular times, so this can be predicted.
int Lockstep::effectTick(int tick) const {
    const int frame = (tick + roundTrip + ticksPerFrame - 1) / ticksPerFrame;
    return std::max(frame, nextFrameId) * ticksPerFrame;
}

void Lockstep::confirmInput(int tick) {
    const int ticks = std::max(match.tick - tick, 0);
    if (ticks <= maxRoundTrip) roundTrip = std::clamp(roundTrip, std::max(ticks - ticksPerFrame + 1, 0), ticks);
    std::erase_if(pendingInput, [tick](const Press& press) { return press.tick <= tick; });
}

int Lockstep::getHeldDirection() const {
    return pendingInput.empty() ? int(match.getPlayer(own).lastMove.type) : pendingInput.back().direction;
}

int Lockstep::getOwnX() const {
    const PlayerControlVs& player = match.getPlayer(own);
    if (player.isBusy()) return player.position.x;
    // Predicted ticks don't include the input under way, so start from the confirmed state.
    const PlayerRuningData& confirmedOwn = own == LeftSide ? confirmed.left : confirmed.right;
    const bool isAhead = isPreSimulate() && confirmedOwn.current.isMove();
    const PlayerRuningData& known = isAhead ? confirmedOwn : player;
    int x = known.position.x, direction = int(known.lastMove.type);
    auto next = pendingInput.begin();
    for (int tick = isAhead ? nextFrameId * ticksPerFrame : match.tick; tick < match.tick + roundTrip; ++tick) {
        for (; next != pendingInput.end() && effectTick(next->tick) <= tick; ++next) direction = next->direction;
        x = player.walk(x, direction * player.getSpeed());
    }
    return x;
}

// ---- Frames of the server

// Ticks to simulate in this step. A match that has fallen behind catches up within seconds. Without new frames it stops
// after `maxPredicted` ticks, because the server sends none while a player is offline.
int Lockstep::checkSimulateTimes() const {
    const int backlog = ticksPerFrame * (nextFrameId + int(frames.size())) - match.tick;
    if (backlog <= -maxPredicted) return match.isOver();  // once it is over, the match continues without frames
    if (isPreSimulate()) return 1;
    for (const CatchUpSpeed& speed : catchUpSpeeds) {
        if (backlog >= speed.backlog) return speed.ticksPerStep;
    }
    return std::max(backlog - ticksPerFrame, 1);
}

void Lockstep::readCmd(const S2CCmdData& frame) {
    for (const C2SCmd& sent : frame.cmdVec) {
        const StandSide side = sent.host ? LeftSide : RightSide;
        for (const FrameCmd& command : sent.frameCmdActs) {
            if (side == own) confirmInput(command.frameId / stampUnit);
            exeCmd(side, ActType(command.actType));
        }
    }
}

// The right player's screen is mirrored, so his left and right are swapped.
void Lockstep::exeCmd(StandSide side, ActType act) {
    if (!isPlayerInput(act))
        return Log::warning("[VS] ignored invalid input of the %s player: %d", side == LeftSide ? "left" : "right",
                            int(act));
    const bool isMove = act >= ActType::MoveLeft && act <= ActType::MoveRight;
    match.getPlayer(side).setAction(isMove ? ActType(int(act) * side) : act);
}
