#pragma once

#include <deque>

#include "NetSystem/NetModels/MatchFrames.h"
#include "online/match/CheckSumSystem.h"
#include "online/match/VsMatch.h"

// Keeps a match in step with the one on the other device. What the players do takes effect with the server's frames,
// the first of them after five ticks, the next one five ticks later. Where a frame is late the match goes on as if
// nobody had done anything; when it comes, the match goes back and plays these ticks again.
class Lockstep {
public:
    static constexpr int ticksPerFrame = 5;

    Lockstep(VsMatch& match, StandSide own) : match(match), own(own) {}

    // From whoever brings them, in their order.
    void addFrame(S2CCmdData frame) { frames.push_back(std::move(frame)); }
    // One step of the screen: usually a tick, more of them when the match has fallen behind.
    void update();

    // The own player has pressed something, which still has to go to the server and back. The stamp goes along with it.
    int press(ActType act);
    // How many ticks go by until what he presses now takes effect.
    int getDelay() const { return effectOf(match.tick) - match.tick; }
    // The direction of the court in which he wants to run.
    int getHeld() const;
    // Where all that he has pressed will have led him by then: there he is seen.
    int getOwnX() const;
    // It plays faster than anybody can follow.
    bool isBehind() const { return frames.size() > 12; }
    // What it plays from here on is only a guess.
    bool hasPlayedAll() const { return frames.empty() && match.tick >= nextFrameId * ticksPerFrame; }
    bool isPreSimulate() const { return match.tick > nextFrameId * ticksPerFrame; }
    const CheckSumSystem& getCheckSums() const { return checkSums; }

private:
    static constexpr int stampUnit = 1000;

    int checkSimulateTimes() const;
    int effectOf(int tick) const;
    void heardBack(int tick);
    void readCmd(const S2CCmdData& frame);
    void exeCmd(StandSide side, ActType act);

    VsMatch& match;
    const StandSide own;
    std::deque<S2CCmdData> frames;  // that have come, and are still to take effect
    int nextFrameId = 1;
    VsMatch::Snapshot confirmed;  // right before the frame that is late
    CheckSumSystem checkSums;

    // What the own player has pressed and the match is still to hear of.
    struct Press {
        int tick;
        int direction;  // of the court in which he runs from then on
    };
    std::deque<Press> underWay;
    int quickest = 8;  // ticks that a press takes to its frame when that is just about to leave; at first a guess
};
