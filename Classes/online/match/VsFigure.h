#pragma once

#include "online/match/VsMatch.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "simulation/control/Court.h"
#include "simulation/control/ServeHint.h"

class CourtView;

// Converts places on the court to this screen, which is mirrored for the right player: everybody plays on the left.
struct VsView {
    StandSide own;
    Vec2 toScreen(Vec2 at) const { return {courtCentre() + (at.x - courtNet) * float(own), at.y}; }
    Vec2 toScreen(IntPos at) const { return toScreen(at.toVec2()); }
};

// The figure of a player in an online match. It hides rollbacks: when the simulated position changes, the figure runs
// there instead of jumping.
class VsFigure {
public:
    VsFigure(const PlayerControlVs& player, const VsView& view, CharacterData& record, CourtView& courtView);

    // Call it after each step. Moves the figure towards x, and shows what the player does. `held` is the direction that
    // he holds, in court coordinates.
    void update(const VsMatch& match, int x, int held);
    // True when the figure has arrived at x, or almost.
    bool isAt(int x) const;
    // Starts the countdown that calls `serve` at its end.
    void startServeCount(std::function<void()> serve);
    void clearServeCount() { serveHint->clear(); }

    const RefPtr<PlayerAnimate> avatar;
    PlayerStateBar stateBar;

private:
    void follow(const PlayerControlVs& player, int x, int held, bool isFree);
    void walk(const PlayerControlVs& player, int newDirection);
    void playAction(const VsMatch& match, const PlayerControlVs& player);
    void strike(const VsMatch& match, const PlayerControlVs& player);
    void smash(const VsMatch& match, const PlayerControlVs& player);
    void animateContact(const VsMatch& match, const PlayerControlVs& player, IntPos feet, int ticks);
    void showEndurance(const PlayerControlVs& player);
    void showSkill(const PlayerControlVs& player);

    const StandSide side;  // on the screen
    const VsView view;
    RefPtr<ServeHint> serveHint;

    // The state that is shown now, to detect changes.
    int actionStartTick = -1, missTick = -1;
    int direction = 0;
    int endurance = -1, skillProgress = 0;
    Skill activeSkill = Skill::None;
};
