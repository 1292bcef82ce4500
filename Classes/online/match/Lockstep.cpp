#include "online/match/Lockstep.h"

#include <algorithm>

#include "kit/Log.h"

namespace {

constexpr int mostAhead = 18;  // ticks beyond the last frame

// What games send of their own accord. The rest only comes about in a match.
bool isButton(ActType act) {
    const ActControl action = act;
    return (action.isMove() && act >= ActType::MoveLeft) || (action.isHit() && act != ActType::Nothing) ||
           (act >= ActType::Drink && act <= ActType::LastExpression);
}

}  // namespace

void Lockstep::update() {
    const int target = match.tick + checkSimulateTimes();
    lookAhead(target - match.tick);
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

// ---- The own player

int Lockstep::press(ActType act) {
    const ActControl action = act;
    if (action.isMove()) held = int(act) * own;
    if (action.isHit()) strikesUntil = match.tick + delay;
    return match.tick * stampUnit + std::min(match.traceIndex, stampUnit - 1);
}

void Lockstep::lookAhead(int ticks) {
    stepsAhead.insert(stepsAhead.end(), size_t(ticks), match.tick < strikesUntil ? 0 : held);
    while (int(stepsAhead.size()) > delay) stepsAhead.pop_front();
}

int Lockstep::getOwnX() const {
    const PlayerControlVs& player = match.getPlayer(own);
    int x = player.position.x;
    if (player.isBusy()) return x;
    for (const int direction : stepsAhead) x = player.walk(x, direction * player.getSpeed());
    return x;
}

// ---- The frames

// A match that has fallen behind catches up within seconds, without a leap. One that hears nothing soon waits: the
// server does, too, while somebody can't be reached.
int Lockstep::checkSimulateTimes() const {
    const int known = ticksPerFrame * (nextFrameId + int(frames.size())) - match.tick;
    if (known <= -mostAhead) return match.isOver();  // then nothing is at stake any more
    if (isPreSimulate()) return 1;
    if (known >= 180) return 36;
    if (known >= 60) return 18;
    if (known >= 8) return 4;
    return std::max(known - ticksPerFrame, 1);
}

void Lockstep::readCmd(const S2CCmdData& frame) {
    for (const C2SCmd& sent : frame.cmdVec) {
        const StandSide side = sent.host ? LeftSide : RightSide;
        for (const FrameCmd& command : sent.frameCmdActs) {
            if (side == own) delay = std::max(match.tick - command.frameId / stampUnit, 0);
            exeCmd(side, ActType(command.actType));
        }
    }
}

// The right player sees the court from the other side: his steps to the left lead to the right.
void Lockstep::exeCmd(StandSide side, ActType act) {
    if (!isButton(act))
        return Log::warning("[VS] the %s player sends what is no button: %d", side == LeftSide ? "left" : "right",
                            int(act));
    const bool isMove = act >= ActType::MoveLeft && act <= ActType::MoveRight;
    match.getPlayer(side).setAction(isMove ? ActType(int(act) * side) : act);
}
