/*
 * Runs both players in from the sides, then shows their strengths, plays a taunt and starts the
 * match without waiting for input.
 */
#include "match/hud/GameModeAni.h"

#include "core/SoundControl.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

// Both delays count from the opponent's arrival, so 1.2 seconds remain after the taunt begins.
constexpr float tauntDelay = 0.3f, startDelay = 1.5f;

}  // namespace

bool GameModeAni::init() {
    if (!VersusLayer::init()) return false;
    SoundControl::sharedCenter()->myPlayEffect("Entrance-Left");
    SoundControl::sharedCenter()->myPlayEffect("Entrance-Right");
    play("VersusBegain");
    showOpponent();
    player = runIn(Left, [] {});
    opponent = runIn(Right, [this] {
        play("Versus");
        showStrength(Left);
        showStrength(Right);
        after(tauntDelay, [this] { playTaunt(); });
        after(startDelay, [this] { startGame(); });
    });
    return true;
}
