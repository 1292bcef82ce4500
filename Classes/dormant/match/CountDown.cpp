/*
 * Plays the "ready" animation, schedules a count sound at 0, 1 and 2 seconds, and calls startGame
 * at 3.
 */
#include "dormant/match/CountDown.h"

#include "core/SoundControl.h"
#include "match/hud/VersusLayer.h"

void countDown(VersusLayer& versus) {
    versus.play("ready");
    for (const float second : {0.f, 1.f, 2.f}) {
        versus.after(second, [] { SoundControl::sharedCenter()->myPlayEffect("count"); });
    }
    versus.after(3, [&versus] { versus.startGame(); });
}
