#include "online/match/Lockstep.h"

#include <algorithm>

#include "kit/Log.h"

namespace {

constexpr int mostAhead = 18;  // ticks beyond the last frame
constexpr int slowest = 60;    // what takes longer than that was pressed while the match was far behind

// What games send of their own accord. The rest only comes about in a match.
bool isButton(ActType act) {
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

// ---- The own player

int Lockstep::press(ActType act) {
    const ActControl action = act;
    if (action.isMove() || action.isHit()) underWay.push_back({match.tick, action.isMove() ? int(act) * own : 0});
    return match.tick * stampUnit + std::min(match.traceIndex, stampUnit - 1);
}

// The server's frames leave at regular times, so it is known with which one a press comes back.
int Lockstep::effectOf(int tick) const {
    const int frame = (tick + quickest + ticksPerFrame - 1) / ticksPerFrame;
    return std::max(frame, nextFrameId) * ticksPerFrame;
}

void Lockstep::heardBack(int tick) {
    const int ticks = std::max(match.tick - tick, 0);
    if (ticks <= slowest) quickest = std::clamp(quickest, std::max(ticks - ticksPerFrame + 1, 0), ticks);
    std::erase_if(underWay, [tick](const Press& press) { return press.tick <= tick; });
}

int Lockstep::getHeld() const {
    return underWay.empty() ? int(match.getPlayer(own).lastMove.type) : underWay.back().direction;
}

int Lockstep::getOwnX() const {
    const PlayerControlVs& player = match.getPlayer(own);
    if (player.isBusy()) return player.position.x;
    // What the match has played ahead of the frames knows nothing of what is under way.
    const PlayerRuningData& confirmedOwn = own == LeftSide ? confirmed.left : confirmed.right;
    const bool isAhead = isPreSimulate() && confirmedOwn.current.isMove();
    const PlayerRuningData& known = isAhead ? confirmedOwn : player;
    int x = known.position.x, direction = int(known.lastMove.type);
    auto next = underWay.begin();
    for (int tick = isAhead ? nextFrameId * ticksPerFrame : match.tick; tick < match.tick + quickest; ++tick) {
        for (; next != underWay.end() && effectOf(next->tick) <= tick; ++next) direction = next->direction;
        x = player.walk(x, direction * player.getSpeed());
    }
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
            if (side == own) heardBack(command.frameId / stampUnit);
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
