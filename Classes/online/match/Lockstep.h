#pragma once

#include <deque>

#include "NetSystem/NetModels/MatchFrames.h"
#include "online/match/CheckSumSystem.h"
#include "online/match/VsMatch.h"

// Lockstep with rollback: both devices simulate the same match. Input takes effect with the server's frames, one every
// five ticks. While a frame is late, the match predicts that nobody presses anything; when it arrives, the match rolls
// back to the confirmed state and simulates those ticks again.
class Lockstep {
public:
    static constexpr int ticksPerFrame = 5;

    Lockstep(VsMatch& match, StandSide own) : match(match), own(own) {}

    // Frames must be added in their order.
    void addFrame(S2CCmdData frame) { frames.push_back(std::move(frame)); }
    // Call it once per step of the screen. Simulates one tick; more if the match has fallen behind, none while it waits
    // for a frame.
    void update();

    // Registers local input, which takes effect when the server has sent it back. Returns its stamp, FrameCmd::frameId.
    int press(ActType act);
    // Input delay: ticks until local input of this tick takes effect.
    int getDelay() const { return effectTick(match.tick) - match.tick; }
    // The direction in which the local player runs after all input under way, in court coordinates.
    int getHeldDirection() const;
    // The local player's x after all input under way. His figure is shown there, which hides the input delay.
    int getOwnX() const;
    // True while the match catches up too fast for its events to be shown.
    bool isCatchingUp() const { return frames.size() > 12; }
    // True when all frames have been simulated: further ticks are predicted.
    bool hasSimulatedAll() const { return frames.empty() && match.tick >= nextFrameId * ticksPerFrame; }
    bool isPreSimulate() const { return match.tick > nextFrameId * ticksPerFrame; }
    const CheckSumSystem& getCheckSums() const { return checkSums; }

private:
    static constexpr int stampUnit = 1000;

    int checkSimulateTimes() const;
    int effectTick(int tick) const;
    void confirmInput(int tick);
    void readCmd(const S2CCmdData& frame);
    void exeCmd(StandSide side, ActType act);

    VsMatch& match;
    const StandSide own;
    std::deque<S2CCmdData> frames;  // received, but not simulated yet
    int nextFrameId = 1;
    VsMatch::Snapshot confirmed;  // state to roll back to, before the frame that is late
    CheckSumSystem checkSums;

    // Local input that the server hasn't confirmed yet.
    struct Press {
        int tick;
        int direction;  // on the court, in which the player runs from then on
    };
    std::deque<Press> pendingInput;
    // Round trip of an input without the wait for the next frame, in ticks; a guess until the first one returns.
    int roundTrip = 8;
};
