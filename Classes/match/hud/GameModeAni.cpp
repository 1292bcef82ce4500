#include "match/hud/GameModeAni.h"

#include "core/SoundControl.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

constexpr float untilTease = 0.3f, untilStart = 1.5f;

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
        after(untilTease, [this] { tease(); });
        after(untilStart, [this] { startGame(); });
    });
    return true;
}
