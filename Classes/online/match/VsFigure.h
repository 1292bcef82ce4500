#pragma once

#include "online/match/VsMatch.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "simulation/control/Court.h"
#include "simulation/control/ServeHint.h"

class MatchShow;

// The court as it lies on this screen: everybody has his own player on the left.
struct VsView {
    StandSide own;
    Vec2 place(Vec2 at) const { return {courtCentre() + (at.x - courtNet) * float(own), at.y}; }
    Vec2 place(IntPos at) const { return place(at.toVec2()); }
};

// A player of an online match, as he is seen. The match may go back and play some ticks again, but nobody jumps or
// turns back then: the figure runs after what has become true, or waits for it.
class VsFigure {
public:
    VsFigure(const PlayerControlVs& player, const VsView& view, CharacterData& record, MatchShow& show);

    // Shows what is new about him, after each step. While nothing else keeps him busy he is to be seen at x, or on his
    // way there in the direction that he holds.
    void update(const VsMatch& match, int x, int held);
    // Not on the way there any more.
    bool isAt(int x) const;
    // Counts down until he has to serve, and then calls.
    void countServe(std::function<void()> serve);
    void clearServeCount() { serveHint->clear(); }

    const RefPtr<PlayerAnimate> avatar;
    PlayerStateBar stateBar;

private:
    void follow(const PlayerControlVs& player, int x, int held, bool isFree);
    void walk(const PlayerControlVs& player, int newDirection);
    void act(const VsMatch& match, const PlayerControlVs& player);
    void strike(const VsMatch& match, const PlayerControlVs& player);
    void smash(const VsMatch& match, const PlayerControlVs& player);
    void meet(const VsMatch& match, const PlayerControlVs& player, IntPos feet, int ticks);
    void showEndurance(const PlayerControlVs& player);
    void showSkill(const PlayerControlVs& player);

    const StandSide side;  // on the screen
    const VsView view;
    RefPtr<ServeHint> serveHint;

    // What is shown now.
    int actionSince = -1, missedAt = -1;
    int direction = 0;
    int endurance = -1, skillProgress = 0;
    Skill activeSkill = Skill::None;
};
